#version 300 es
// Replaces the skin by smoothed skin, whitens the picture, and applies the colour filter.
precision highp float;

uniform sampler2D picture;
// Made by smooth.frag, smaller than the picture.
uniform sampler2D smoothed;
uniform float smoothing;
uniform float whitening;

uniform float strength;
uniform float light;
uniform float saturation;
uniform vec3 black;
uniform vec3 white;

in vec2 place;
out vec4 result;

vec3 grey(vec3 colour) {
  return vec3(dot(colour, vec3(0.299, 0.587, 0.114)));
}

// Lightens the middle tones. Black and white stay the same.
vec3 lighter(vec3 colour, float amount) {
  return colour + colour * (1.0 - colour) * amount;
}

// Lighter, and a little less yellow.
vec3 whitened(vec3 colour) {
  vec3 bright = lighter(colour, 0.39);
  return mix(grey(bright), bright, vec3(1.0, 1.0, 0.85));
}

vec3 filtered(vec3 colour) {
  vec3 toned = lighter(colour, light);
  return mix(black, white, mix(grey(toned), toned, saturation));
}

void main() {
  vec3 colour = texture(picture, place).rgb;
  vec4 soft = texture(smoothed, place);
  float skin = soft.a;
  // Eyelashes and the edges of the face are not smoothed.
  float detail = smoothstep(0.08, 0.2, distance(colour, soft.rgb));
  colour = mix(colour, soft.rgb, skin * smoothing * (1.0 - detail));
  colour = mix(colour, whitened(colour), whitening * mix(0.3, 1.0, skin));
  result = vec4(mix(colour, filtered(colour), strength), 1.0);
}
