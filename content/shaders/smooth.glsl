// Brings the picture to the screen with its stairs smoothed: where neighbours differ, colours are mixed along the edge. It takes whole pixels and
// mixes them itself: without a graphics card that costs half of what reading between them does.
#include "screen.glsl"
#ifdef FRAGMENT
uniform sampler2D texture0;

vec3 colorOf(ivec2 at) { return texelFetch(texture0, clamp(at, ivec2(0), ivec2(size.xy) - 1), 0).rgb; }

void main() {
    ivec2 at = ivec2(gl_FragCoord.xy);
    vec3 here = colorOf(at), north = colorOf(at + ivec2(0, 1)), south = colorOf(at - ivec2(0, 1)), east = colorOf(at + ivec2(1, 0)), west = colorOf(at - ivec2(1, 0));
    float least = min(here.g, min(min(north.g, south.g), min(east.g, west.g))), most = max(here.g, max(max(north.g, south.g), max(east.g, west.g)));
    if (most - least < max(.06, most * .14)) {
        picture = vec4(here, 1.);
        return;
    }
    vec2 along = vec2(south.g - north.g, east.g - west.g);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + (north.g + south.g + east.g + west.g) * .03 + .01), -5., 5.);
    vec2 share = abs(along) * .167;
    vec3 near = here + share.x * ((east + west) * .5 - here) + share.y * ((north + south) * .5 - here);
    // Of the two axes the edge runs mostly along one; between pixels only the other one matters.
    along *= .5;
    bool isFlat = abs(along.x) > abs(along.y);
    ivec2 away = ivec2(round(isFlat ? vec2(along.x, 0.) : vec2(0., along.y))), aside = away + ivec2(sign(isFlat ? vec2(0., along.y) : vec2(along.x, 0.)));
    vec3 far = near * .5 + .25 * mix(colorOf(at + away) + colorOf(at - away), colorOf(at + aside) + colorOf(at - aside), min(abs(along.x), abs(along.y)));
    picture = vec4(far.g < least || far.g > most ? near : far, 1.);
}
#endif
