// The sun in the eyes: light spreads from it over the picture, and the corners darken a little. So soft that a grid of vertices carries it.
#include "light.glsl"
VARYING vec4 glow;
uniform vec4 size;
uniform float strength;
#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
void main() {
    vec4 at = project * vec4(eye + sun * 1000., 1.);
    vec2 way = (vertexPosition.xy - at.xy / max(at.w, 1.)) * vec2(size.x / size.y, 1.) * .5;
    float far = length(way);
    float inSight = at.w > 0. ? 1. - smoothstep(.9, 1.8, length(at.xy / at.w * vec2(size.x / size.y, 1.))) : 0.;
    float light = inSight * strength * (.26 * exp(-far * 3.6) + .08 * exp(-far * 14.)), corner = dot(vertexPosition.xy, vertexPosition.xy) / 4.;
    glow = vec4(tone(fogSunColor * 1.5) * light, min(1., strength * .7 * corner * corner + light * .3));
    gl_Position = vec4(vertexPosition, 1.);
}
#else
out vec4 picture;
void main() { picture = glow; }
#endif
