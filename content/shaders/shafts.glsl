// Sunbeams between trees: long quads along the sunlight that turn their broad side to the eye.
#include "light.glsl"
VARYING vec2 spot;
VARYING float bright;
#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition; // where the beam meets the ground
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 4) in vec4 vertexMore; // half width, length, its own moment, strength
void main() {
    spot = vertexTexCoord;
    vec3 along = vertexPosition + sun * (spot.y * vertexMore.y);
    vec3 side = normalize(cross(sun, along - eye));
    vec3 p = along + side * (spot.x * vertexMore.x * (.7 + .5 * spot.y));
    // Leaves above let more and less through.
    bright = vertexMore.w * (.65 + .35 * sin(now * .35 + vertexMore.z * 40.)) * smoothstep(15., 70., length(along - eye));
    gl_Position = project * vec4(p, 1.);
}
#else
out vec4 picture;
void main() {
    float across = 1. - spot.x * spot.x, a = across * across * smoothstep(0., .12, spot.y) * (1. - smoothstep(.45, 1., spot.y));
    picture = isThermal ? vec4(0.) : vec4(fogSunColor * a * bright, 0.);
}
#endif
