// The ground: one picture of it from above, lit and shaded beforehand; alpha says how much sun a place gets.
#include "light.glsl"
VARYING vec4 haze;
VARYING vec3 around; // where in the picture, and how much a cloud takes from the sun
VARYING vec4 close;  // grain and shadows of what moves
#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
uniform vec4 extent;

void main() {
    vec3 p = vertexPosition;
    gl_Position = project * vec4(p, 1.);
    haze = airAt(p);
    around = vec3((p.xz - extent.xy) * extent.z, cloudAt(p));
    close = vec4(p.xz * .084, dot(air[8], vec4(p, 1.)), dot(air[9], vec4(p, 1.)));
}
#else
uniform sampler2D texture0, texture1;
uniform vec4 extent;
out vec4 picture;

void main() {
    vec4 ground = texture(texture0, around.xy);
    vec3 light = ground.rgb * ground.rgb * 2.5;
    if (isThermal) {
        picture = vec4(vec3(.03 + .24 * sqrt(dot(light, vec3(.3, .5, .2))) * (1. - haze.a * .6)), 1.);
        return;
    }
#ifdef GRAIN
    light *= 1. + extent.w * (texture(texture1, close.xy, -1.).r - .5);
#endif
#ifdef CLOSE
#ifdef GRAIN
    const float finer = 3.7;
#else
    const float finer = 1.4; // it has to do alone
#endif
    light *= 1. + extent.w * .8 * (texture(texture1, close.yx * finer).r - .5);
#endif
    vec3 left = mix(vec3(1.), skyColor / (skyColor + sunColor * .45), around.z * ground.a);
#ifdef SHADOWS
    left = mix(left, inShade(ground.a), texture(shadows, close.zw).r);
#endif
    light *= left;
    picture = vec4(tone(mix(light, haze.rgb, haze.a)), 1.);
}
#endif
