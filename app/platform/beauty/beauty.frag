#version 300 es
precision highp float;

const int TAPS = 16;

uniform sampler2D picture;
// Where smoothing looks, within a circle of radius 1.
uniform vec2 taps[TAPS];
uniform float smoothing;
uniform float whitening;

uniform float strength;
uniform float gamma;
uniform float saturation;
uniform vec3 black;
uniform vec3 white;

in vec2 place;
out vec4 result;

// How far smoothing reaches, as a part of the picture's height.
const float REACH = 0.02;
// Colours further apart than this are an edge, not skin that wants smoothing.
const float EDGE = 0.2;
const vec2 SKIN_HUE = vec2(0.574, 0.819);

float lightness(vec3 colour) {
  return dot(colour, vec3(0.299, 0.587, 0.114));
}

// From 0, no skin, to 1. All skin has much the same hue, whatever its lightness; hair is yellower, walls are greyer.
float skinness(vec3 colour) {
  float light = lightness(colour);
  vec2 chroma = vec2(light - colour.b, colour.r - light) * vec2(0.564, 0.713);
  float amount = length(chroma);
  float alike = dot(chroma / max(amount, 0.001), SKIN_HUE);
  return smoothstep(0.88, 0.95, alike) * smoothstep(0.015, 0.045, amount) * smoothstep(0.25, 0.18, amount) *
    smoothstep(0.1, 0.25, light);
}

// The mean of the colours around that are alike.
vec3 smoothed(vec2 size) {
  vec2 reach = vec2(REACH * size.y / size.x, REACH);
  float level = log2(max(1.0, REACH * size.y * sqrt(3.14 / float(TAPS))));
  vec3 middle = textureLod(picture, place, level * 0.5).rgb;
  vec3 sum = middle;
  float weights = 1.0;
  for (int tap = 0; tap < TAPS; tap++) {
    vec3 other = textureLod(picture, place + taps[tap] * reach, level).rgb;
    vec3 away = (other - middle) / EDGE;
    float weight = max(0.0, 1.0 - dot(away, away));
    weight *= weight;
    sum += other * weight;
    weights += weight;
  }
  return sum / weights;
}

// Lighter, and a little less yellow.
vec3 whitened(vec3 colour) {
  vec3 lighter = log(1.0 + colour * 1.2) / log(2.2);
  return mix(vec3(lightness(lighter)), lighter, vec3(1.0, 1.0, 0.85));
}

vec3 filtered(vec3 colour) {
  vec3 toned = pow(colour, vec3(gamma));
  return mix(black, white, mix(vec3(lightness(toned)), toned, saturation));
}

void main() {
  vec2 size = vec2(textureSize(picture, 0));
  vec3 colour = texture(picture, place).rgb;
  float skin = skinness(textureLod(picture, place, 2.0).rgb);
  if (skin * smoothing > 0.0) colour = mix(colour, smoothed(size), skin * smoothing);
  colour = mix(colour, whitened(colour), whitening * mix(0.3, 1.0, skin));
  result = vec4(mix(colour, filtered(colour), strength), 1.0);
}
