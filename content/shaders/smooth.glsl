// Brings the picture to the screen with its stairs smoothed: where neighbours differ, colours are mixed along the edge.
#include "screen.glsl"
#ifdef FRAGMENT
uniform sampler2D texture0;

float lightOf(ivec2 at) { return texelFetch(texture0, at, 0).g; }

void main() {
    ivec2 at = ivec2(gl_FragCoord.xy), last = ivec2(size.xy) - 1;
    vec3 here = texelFetch(texture0, at, 0).rgb;
    float north = lightOf(ivec2(at.x, min(at.y + 1, last.y))), south = lightOf(ivec2(at.x, max(at.y - 1, 0)));
    float east = lightOf(ivec2(min(at.x + 1, last.x), at.y)), west = lightOf(ivec2(max(at.x - 1, 0), at.y));
    float least = min(here.g, min(min(north, south), min(east, west))), most = max(here.g, max(max(north, south), max(east, west)));
    if (most - least < max(.06, most * .14)) {
        picture = vec4(here, 1.);
        return;
    }
    vec2 along = vec2(south - north, east - west);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + (north + south + east + west) * .03 + .01), -5., 5.) * size.zw;
    vec3 near = .5 * (texture(texture0, uv + along * -.167).rgb + texture(texture0, uv + along * .167).rgb);
    vec3 far = near * .5 + .25 * (texture(texture0, uv + along * -.5).rgb + texture(texture0, uv + along * .5).rgb);
    picture = vec4(far.g < least || far.g > most ? near : far, 1.);
}
#endif
