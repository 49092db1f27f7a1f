// Danger at the edges of sight: red, or "color".
#include "screen.glsl"
#ifdef FRAGMENT
uniform vec4 color;
void main() {
    vec2 p = uv * 2. - 1.;
    p *= p;
    float edge = smoothstep(.55, 2.9, p.x + p.y + p.x * p.y * .7);
    vec3 tint = color == vec4(1.) ? vec3(.78, .04, .03) : color.rgb;
    float a = min(edge * strength, .92);
    picture = vec4(tint * a, a);
}
#endif
