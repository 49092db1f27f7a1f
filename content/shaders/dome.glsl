// Things on the sky have no place, only a direction: compass angle and elevation in degrees. They lie behind everything.
#include "light.glsl"
#ifdef VERTEX
layout(location = 0) in vec2 vertexWay;
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 4) in vec4 vertexMore;

vec3 wayTo(vec2 degrees) {
    vec2 a = radians(degrees);
    return vec3(sin(a.x) * cos(a.y), sin(a.y), cos(a.x) * cos(a.y));
}
vec4 onSky(vec2 degrees) { return (project * vec4(eye + wayTo(degrees) * 1000., 1.)).xyww; }
#endif
