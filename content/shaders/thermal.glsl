// Colours for warmth, with the glow and the restlessness of a real sight. The camera must show warmth.
#include "light.glsl"
#include "screen.glsl"
#ifdef FRAGMENT
uniform sampler2D texture0;
uniform vec4 _ColorOffset; // how much warmer all looks

vec3 colorOf(float warmth) {
    const vec3 steps[5] = vec3[](vec3(.015, .02, .07), vec3(.20, .13, .52), vec3(.78, .16, .36), vec3(1., .62, .12), vec3(1., .98, .82));
    float at = clamp(warmth, 0., .9999) * 4.;
    int i = int(at);
    return mix(steps[i], steps[i + 1], fract(at));
}

void main() {
    vec2 pixel = 1.6 * size.zw;
    float here = texture(texture0, uv).r, around = 0., halo = 0.;
    for (int i = 0; i < 4; i++) {
        vec2 way = vec2(cos(float(i) * 1.571 + .4), sin(float(i) * 1.571 + .4)) * pixel;
        around += texture(texture0, uv + way).r;
        halo = max(halo, texture(texture0, uv + way * 5.).r);
    }
    float warmth = max(mix(around / 4., here, .5), halo > .6 ? halo * .36 : 0.);
    vec2 grain = floor(gl_FragCoord.xy / 2.);
    warmth += .035 * (fract(sin(dot(grain, vec2(12.9898, 78.233)) + floor(now * 30.) * 7.) * 43758.5453) - .5);
    warmth *= .965 + .035 * step(.5, fract(gl_FragCoord.y * .25));
    picture = vec4(colorOf(warmth + _ColorOffset.x), 1.);
}
#endif
