// Sun or moon: a disc, and light that spills over its edge.
#include "dome.glsl"
VARYING vec2 spot;
#ifdef VERTEX
void main() {
    spot = vertexTexCoord * 4.5;
    gl_Position = onSky(vertexWay);
}
#else
uniform vec4 glow;
out vec4 picture;
void main() {
    float away = length(spot), disc = 1. - smoothstep(.82, 1.05, away);
    float halo = exp(-away / 1.1) * smoothstep(4.5, 3., away);
    vec3 light = tone(sunColor * 4. + .4), spill = tone(sunColor * .8 + glow.rgb) * halo * .6;
    picture = isThermal ? vec4(vec3(.25) * disc, disc) : vec4(light * disc + spill * (1. - disc), disc);
}
#endif
