#include "dome.glsl"
VARYING vec2 spot;
VARYING float bright;
#ifdef VERTEX
void main() {
    spot = vertexTexCoord;
    bright = .45 + .55 * sin(now * (1. + vertexMore.y * 2.) + vertexMore.y * 40.) * .5 + .25;
    bright *= smoothstep(2., 25., vertexWay.y);
    gl_Position = onSky(vertexWay);
}
#else
out vec4 picture;
void main() {
    if (isThermal) discard;
    picture = vec4(vec3(.8, .87, 1.) * bright * max(0., 1. - dot(spot, spot)), 0.);
}
#endif
