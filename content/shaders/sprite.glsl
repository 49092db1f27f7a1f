// Particles, trails and marks: soft little pictures that the air lies over.
#include "light.glsl"
VARYING vec2 uv;
VARYING vec4 tint;
#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 3) in vec4 vertexColor;
void main() {
    uv = vertexTexCoord;
    vec4 a = isThermal ? vec4(0.) : airAt(vertexPosition);
    tint = vec4(vertexColor.rgb * (1. - a.a) + tone(a.rgb) * a.a * vertexColor.a, vertexColor.a);
    gl_Position = project * vec4(vertexPosition, 1.);
}
#else
uniform sampler2D texture0;
out vec4 picture;
void main() { picture = texture(texture0, uv) * tint; }
#endif
