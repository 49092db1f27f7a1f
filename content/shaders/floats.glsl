// What hangs in the air near the eye: pollen, dust, snow, leaves, sparks, rain. The box of them goes with the eye, each speck stays in place.
#include "light.glsl"
VARYING vec2 spot;
VARYING vec4 shown;
#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition; // 0 to 1 in the box
layout(location = 1) in vec2 vertexTexCoord;
uniform vec4 kind[4]; // fall, drift, size, strength; colour and flutter; second colour and length; height by width, glows
const float box = 70.;

void main() {
    vec3 own = fract(vertexPosition * vec3(7., 11., 13.));
    vec3 b = vertexPosition * box;
    b.y -= now * kind[0].x * (.7 + .6 * own.x);
    b.x += now * kind[0].y + 2. * sin(now * .9 + own.z * 6.) * kind[1].w;
    b.z += 2. * cos(now * .7 + own.y * 6.) * kind[1].w;
    vec3 p = eye + mod(b - eye, vec3(box)) - box * .5;
    float far = length(p - eye);
    spot = vertexTexCoord * 2. - 1.;
    vec4 at = project * vec4(p, 1.);
    vec4 up = project * vec4(p + vec3(0., kind[2].w, 0.), 1.) - at; // rain is long
    float turn = now * 2.5 * own.x + own.y * 6.;
    vec2 corner = kind[1].w > 1. ? vec2(spot.x * cos(turn), spot.y) : spot; // leaves tumble
    at += vec4(corner * kind[0].z * vec2(kind[3].x, 1.), 0., 0.) + up * spot.y;
    float a = kind[0].w * smoothstep(6., 13., far) * (1. - smoothstep(27., 35., far));
    shown = vec4(mix(kind[1].rgb, kind[2].rgb, own.z), a);
    gl_Position = at;
}
#else
uniform vec4 kind[4];
out vec4 picture;
void main() {
    float a = shown.a * max(0., 1. - dot(spot, spot));
    picture = vec4(shown.rgb * a, kind[3].y > 0. ? 0. : a);
}
#endif
