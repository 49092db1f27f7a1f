// Mountains and far forest, finished and multiplied by alpha.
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
    vec4 c = texture(texture0, uv);
    picture = isThermal ? vec4(vec3(.03 + .1 * dot(c.rgb, vec3(.2, .3, .1))) * c.a, c.a) : c;
}
#endif
