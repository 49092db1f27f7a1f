#include "dome.glsl"
VARYING vec2 uv;
#ifdef VERTEX
void main() {
    uv = vertexTexCoord;
    gl_Position = onSky(vertexWay);
}
#else
uniform sampler2D texture0;
out vec4 picture;
void main() {
    vec3 c = texture(texture0, uv).rgb;
    // Half a step of noise: the eye sees soft colours in place of stripes.
    c += (fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(.0671, .00584)))) - .5) / 255.;
    picture = vec4(isThermal ? vec3(.02 + .1 * dot(c, vec3(.2, .3, .1))) : c, 1.);
}
#endif
