// A ring of light that runs out over level ground, with a fading trail behind it.
#include "screen.glsl"
#ifdef FRAGMENT
uniform vec4 _ScanDistance, ahead, aside, above; // where the picture looks; ahead.w is the height of the eye
void main() {
    vec3 way = ahead.xyz + aside.xyz * (uv.x * 2. - 1.) + above.xyz * (uv.y * 2. - 1.);
    float far = way.y < -.0005 ? length(way.xz) * ahead.w / -way.y : 1e6, behind = _ScanDistance.x - far;
    float edge = smoothstep(-.03 * far, 0., behind) * smoothstep(.04 * far, 0., behind), trail = behind > 0. ? exp(-6. * behind / _ScanDistance.x) : 0.;
    float rings = .6 + .4 * step(.5, fract(far * .2));
    float glow = (edge * .8 + trail * .45 * rings) * strength;
    picture = vec4(vec3(.35, .95, 1.) * glow, glow * .35);
}
#endif
