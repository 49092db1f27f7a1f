// A round soft shadow under a thing.
#include "light.glsl"
VARYING vec2 uv;
VARYING float dark;
#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 3) in vec4 vertexColor;
void main() {
    uv = vertexTexCoord;
    dark = vertexColor.a * (1. - airAt(vertexPosition).a);
    gl_Position = project * vec4(vertexPosition, 1.);
}
#else
out vec4 picture;
void main() {
    float a = max(0., 1. - dot(uv, uv));
    a *= a * dark;
    picture = vec4(vec3(.04, .07, .12) * a, a);
}
#endif
