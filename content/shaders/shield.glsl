// A skin of light round a body: bright where it turns away, with two layers of cells that drift through each other.
#include "light.glsl"
VARYING vec3 spot, normal;

#ifdef VERTEX
#include "model.glsl"
void main() {
    placeVertex(spot, normal);
    spot += normalize(normal) * .09;
    gl_Position = project * vec4(spot, 1.);
}
#else
uniform vec4 color, drift;
out vec4 picture;

float cells(vec2 p) {
    vec2 a = mod(p, vec2(1., 1.732)) - vec2(.5, .866), b = mod(p + vec2(.5, .866), vec2(1., 1.732)) - vec2(.5, .866);
    vec2 c = abs(dot(a, a) < dot(b, b) ? a : b);
    return smoothstep(.36, .5, max(dot(c, vec2(.5, .866)), c.x));
}

void main() {
    vec3 n = normalize(normal);
    float edge = 1. - max(0., dot(n, normalize(eye - spot)));
    vec2 p = vec2(spot.x + spot.z, spot.y);
    float net = cells(p * 1.6 + drift.xy) + .6 * cells(p * 2.7 + drift.zw);
    picture = vec4(color.rgb * color.a * (edge * edge * .9 + net * (.10 + .6 * edge) + .03), 0.);
}
#endif
