// Mountains and far forest, finished and multiplied by alpha. LENS: enlarged, so edges are broken up into leaves and rocks, with more air before them.
#include "dome.glsl"
VARYING vec2 uv;
#ifdef VERTEX
void main() {
    uv = vertexTexCoord;
    gl_Position = onSky(vertexWay);
}
#else
uniform sampler2D texture0;
#ifdef LENS
uniform sampler2D texture1;
uniform vec4 dots; // how many the picture has
#endif
out vec4 picture;
void main() {
#ifdef LENS
    vec2 at = uv * dots.xy;
    vec4 rough = texture(texture1, at * .0115) + texture(texture1, at.yx * .031) - 1.;
    vec4 c = texture(texture0, uv + rough.xy * 2.2 / dots.xy);
    c.rgb = mix(c.rgb * (1. + .1 * rough.z), tone(fogColor) * c.a, .2);
#else
    vec4 c = texture(texture0, uv);
#endif
    picture = isThermal ? vec4(vec3(.03 + .1 * dot(c.rgb, vec3(.2, .3, .1))) * c.a, c.a) : c;
}
#endif
