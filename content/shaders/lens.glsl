// Looking through a scope: dark around a round picture that fades towards its rim.
// circle: centre in picture widths and heights from the middle, radius in picture widths. shut: 1 is black. flash: the light of a shot.
#include "screen.glsl"
#ifdef FRAGMENT
uniform vec4 circle;
uniform vec4 shut, flash;

void main() {
    float wide = circle.z * size.x;
    vec2 p = gl_FragCoord.xy - size.xy * (.5 + circle.xy);
    float r = length(p) / wide;
    float dark = smoothstep(.80, .985, r);
    vec4 over = vec4(0., 0., 0., max(dark * dark, shut.x));
    if (r > 1.) {
        // The tube's end catches some light.
        float beyond = (r - 1.) * wide * 640. / size.x;
        float ring = exp(-abs(beyond - 7.) * .35) * (.5 + .5 * dot(normalize(p), vec2(-.53, .85)));
        over = vec4(vec3(.012, .013, .016) + vec3(.16, .17, .2) * ring * step(beyond, 22.) + .05 * exp(-abs(beyond - 24.) * .6), 1.);
    }
    // The muzzle is right below what one sees; the tube keeps its light in.
    vec2 below = p / wide + vec2(0., 1.);
    float near = dot(below, below);
    over.rgb += flash.x * (vec3(1.1, .75, .36) * exp(-near * 11.) + vec3(.42, .2, .06) * exp(-near * 1.7)) * smoothstep(1.05, .985, r);
    picture = over * strength;
}
#endif
