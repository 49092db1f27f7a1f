// The sun in the eyes: light spreads from it over the picture, and the corners darken a little.
#include "light.glsl"
#include "screen.glsl"
#ifdef FRAGMENT
void main() {
    vec4 at = project * vec4(eye + sun * 1000., 1.);
    vec2 way = (uv * 2. - 1. - at.xy / max(at.w, 1.)) * vec2(size.x / size.y, 1.) * .5;
    float far = length(way);
    float inSight = at.w > 0. ? 1. - smoothstep(.9, 1.8, length(at.xy / at.w * vec2(size.x / size.y, 1.))) : 0.;
    float glow = inSight * strength * (.26 * exp(-far * 3.6) + .08 * exp(-far * 14.));
    vec2 corner = uv - .5;
    float k = dot(corner, corner);
    picture = vec4(tone(fogSunColor * 1.5) * glow, min(1., strength * .7 * k * k + glow * .3));
}
#endif
