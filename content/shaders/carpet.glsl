// Tufts around a middle that moves: each has its place in the world, and comes up where the carpet reaches it.
#include "light.glsl"
VARYING vec3 shown;
#ifdef VERTEX
layout(location = 0) in vec2 vertexRoot;
layout(location = 1) in vec4 vertexCorner;
layout(location = 3) in vec4 vertexPaint;
uniform sampler2D texture0, texture1, texture2; // the ground from above; its height in metres; how thick grass grows
uniform vec4 carpet, extent, blades[2]; // middle and size; where the ground lies, and how tall the grass is

void main() {
    vec2 size = carpet.zw, root = carpet.xy + mod(vertexRoot * size - carpet.xy + size * .5, size) - size * .5;
    vec2 uv = (root - extent.xy) * extent.z, rim = abs(root - carpet.xy) / size * 2.;
    float grown = smoothstep(1., .6, max(rim.x, rim.y)) * smoothstep(vertexCorner.w * .9, vertexCorner.w * .9 + .15, textureLod(texture2, uv, 0.).r);
    if (grown < .05) {
        gl_Position = vec4(2., 2., 2., 1.);
        shown = vec3(0.);
        return;
    }
    vec3 p = vec3(root.x, textureLod(texture1, uv, 0.).r * 5., root.y);
#ifdef CLEARED
    // Nothing stands right before an eye that goes about: there the meadow is a lawn.
    float far = distance(p, eye);
    grown *= smoothstep(5., 14., far) * mix(.4, 1., smoothstep(8., 26., far));
#endif
    float taken = 0.;
#ifdef SHADOWS
    taken = shadowAt(p); // at its root: the mask doesn't tell what stands before an animal from what stands behind
#endif
    p += vertexCorner.xyz * 4. * grown * extent.w;
    float up = vertexPaint.r, own = vertexCorner.w * 40.;
    p.x += up * wind * .25 * (nearSine(now * 2.1 + own) + .4);
    gl_Position = project * vec4(p, 1.);

    vec4 soil = textureLod(texture0, uv, 1.);
    vec3 under = soil.rgb * soil.rgb * 2.5, blade = mix(blades[0].rgb, blades[1].rgb, vertexPaint.g);
    vec3 lit = blade * (skyColor * .9 + sunColor * soil.a * .85);
    vec3 left = mix(underClouds(p, soil.a), inShade(soil.a), taken);
    shown = tone(inAir(mix(under * .6, mix(lit, under * 1.2, .4), up) * left, p));
}
#else
out vec4 picture;
void main() {
#ifdef CLEARED
    if (1. / gl_FragCoord.w < 4.) discard;
#endif
    picture = vec4(shown, 1.);
}
#endif
