// What fills the air before the eye: snow, leaves, dust, sparks of light. The room of them goes with the eye, each speck stays in its place.
#include "light.glsl"
VARYING vec2 spot;
VARYING vec4 shown;
// Room and size; its middle and strength; way so far and sway; two colours, with how much they only add light, and how often they blink; leaves, height by width, how near all seems; drawn out along.
uniform vec4 specks[7];
#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition; // 0 to 1 in the room
layout(location = 1) in vec2 vertexTexCoord;

void main() {
    vec3 room = specks[0].xyz, middle = specks[1].xyz, own = fract(vertexPosition.yzx * vec3(7., 11., 13.));
    vec3 p = vertexPosition * room + specks[2].xyz * (.7 + .6 * own.x);
    p += specks[2].w * vec3(sin(now * (.5 + own.y) + own.z * 6.3), .4 * sin(now * (.9 + own.x)), cos(now * (.4 + own.z) + own.x * 6.3));
    vec3 away = mod(p - middle, room) - room * .5;
    p = middle + away;
    vec3 rim = abs(away) / room * 2.;
    float far = length(p - eye) * specks[5].z;
    float a = specks[1].w * smoothstep(4., 9., far) * (1. - smoothstep(.75, 1., max(rim.x, max(rim.y, rim.z))));
    if (specks[4].w > 0.)
        a *= smoothstep(.1, .9, sin(now * specks[4].w * (.7 + own.y) + own.x * 40.));
    spot = vertexTexCoord * 2. - 1.;
    float turn = own.y * 6.3 + now * (own.x - .5) * 3.;
    vec2 corner = spot * (.6 + .8 * own.z);
    // Leaves turn in the air, and flash as they do.
    if (specks[5].x > 0.) {
        corner.y *= .25 + .75 * abs(sin(now * (1.5 + own.x * 2.) + own.z * 6.3));
        corner = vec2(corner.x * cos(turn) - corner.y * sin(turn), corner.x * sin(turn) + corner.y * cos(turn));
    }
    shown = vec4(mix(specks[3].rgb, specks[4].rgb, own.z) * (specks[5].x > 0. ? .8 + .35 * own.x : 1.), a);
    gl_Position = project * vec4(p, 1.);
    gl_Position += project * vec4(specks[6].xyz, 0.) * spot.y;
    gl_Position.xy += corner * specks[0].w * vec2(specks[5].y, 1.);
}
#else
out vec4 picture;
void main() {
    float a;
    if (specks[5].x > 0.)
        a = smoothstep(0., .25, .5 * (1. - spot.x * spot.x) - abs(spot.y)) * (.8 + .2 * step(0., spot.y));
    else {
        a = max(0., 1. - dot(spot, spot));
        a *= a;
    }
    a *= shown.a;
    picture = vec4(shown.rgb * a, a * (1. - specks[3].w));
}
#endif
