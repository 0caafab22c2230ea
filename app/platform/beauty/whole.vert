#version 300 es
// Covers the picture with one triangle. Its corners are computed from their numbers: 0, 1 and 2.
out vec2 place;

void main() {
  place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
  gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
}
