// Trees, props and grass. Their light is already in the vertices; wind, air and the shadows of clouds are left to do.
#include "light.glsl"
VARYING vec4 shown; // a: how much the wind moves it
#ifdef CLEARED
flat VARYING float far; // of a whole leaf or blade
#endif
#ifdef VERTEX
layout(location = 0) in vec4 vertexPosition; // w: each plant's own moment in the wind
layout(location = 3) in vec4 vertexColor;
uniform vec4 patchAt;
#ifdef SHADOWS
uniform sampler2D texture0; // the ground from above
uniform vec4 extent;
#endif

void main() {
    vec3 p = patchAt.xyz + vertexPosition.xyz * patchAt.w;
    float own = vertexPosition.w * 6.3, gust = nearSine(now * 1.1 + p.x * .026 - p.z * .018) * .6 + .4; // gusts roll over the field
    float bend = vertexColor.a * wind * (.3 + .5 * gust);
    p.x += bend * (nearSine(now * 2.1 + own + p.x * .08) + .6 * gust);
    p.z += bend * .6 * nearSine(now * 1.7 + own * 1.7);
    gl_Position = project * vec4(p, 1.);
#ifdef CLEARED
    far = gl_Position.w;
#endif

    shown.a = vertexColor.a;
    vec3 light = vertexColor.rgb * vertexColor.rgb * 2.5;
    if (isThermal) {
        float far = length(p - eye);
        shown.rgb = vec3(min(.3, .15 + .34 * sqrt(dot(light, vec3(.3, .5, .2))) * (1. - .6 * far / (far + 450.))));
        return;
    }
    vec3 left = underClouds(p, .8);
#ifdef SHADOWS
    left = mix(left, inShade(textureLod(texture0, (p.xz - extent.xy) * extent.z, 1.).a), shadowAt(p));
#endif
    shown.rgb = tone(inAir(light * left, p));
}
#else
out vec4 picture;
void main() {
#ifdef CLEARED
    // Nothing stands right before an eye that goes about. Leaves go whole, one by one: dots would catch it. Further away only they make way: half a stone would look broken.
    if (shown.a > 0. ? far < max(clearTo, leastClear + 5.) : 1. / gl_FragCoord.w < min(clearTo, leastClear) + 5. * fract(dot(gl_FragCoord.xy, vec2(.7549, .5698)))) discard;
#endif
    picture = vec4(shown.rgb, 1.);
}
#endif
