#version 300 es
// Smooths the picture without blurring its edges. The alpha of the result shows where there is skin.
precision highp float;

// The neighbours that are mixed into each pixel: their positions in a circle of radius 1.
const vec2 TAPS[16] = vec2[](
  vec2(0.18, 0.00), vec2(-0.23, 0.21), vec2(0.03, -0.39), vec2(0.28, 0.37),
  vec2(-0.52, -0.09), vec2(0.49, -0.31), vec2(-0.17, 0.62), vec2(-0.32, -0.61),
  vec2(0.68, 0.25), vec2(-0.71, 0.29), vec2(0.34, -0.73), vec2(0.25, 0.81),
  vec2(-0.76, -0.44), vec2(0.90, -0.20), vec2(-0.55, 0.78), vec2(-0.13, -0.98)
);
// The radius of this circle in the picture, as a share of the picture's height.
const float REACH = 0.02;
// Colours that are further apart than this do not mix.
const float EDGE = 0.2;
const vec2 SKIN_HUE = vec2(0.574, 0.819);

uniform sampler2D picture;

in vec2 place;
out vec4 result;

// Whether a colour is skin, from 0 (no) to 1 (yes). Light and dark skin have almost the same hue; hair is yellower,
// and walls are greyer.
float skinness(vec3 colour) {
  float light = dot(colour, vec3(0.299, 0.587, 0.114));
  vec2 chroma = vec2(light - colour.b, colour.r - light) * vec2(0.564, 0.713);
  float amount = length(chroma);
  float alike = dot(chroma / max(amount, 0.001), SKIN_HUE);
  return smoothstep(0.88, 0.95, alike) * smoothstep(0.015, 0.045, amount) * smoothstep(0.25, 0.18, amount) *
    smoothstep(0.1, 0.25, light);
}

void main() {
  vec2 size = vec2(textureSize(picture, 0));
  vec2 reach = vec2(REACH * size.y / size.x, REACH);
  vec3 middle = texture(picture, place).rgb;
  vec3 sum = middle;
  float weights = 1.0;
  for (int tap = 0; tap < TAPS.length(); tap++) {
    vec3 other = texture(picture, place + TAPS[tap] * reach).rgb;
    vec3 away = (other - middle) / EDGE;
    float weight = max(0.0, 1.0 - dot(away, away));
    weight *= weight;
    sum += other * weight;
    weights += weight;
  }
  vec3 smoothed = sum / weights;
  result = vec4(smoothed, skinness(smoothed));
}
