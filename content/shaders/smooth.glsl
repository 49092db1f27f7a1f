// Brings the picture to the screen with its stairs smoothed: where neighbours differ, colours are mixed along the edge.
#include "screen.glsl"
#ifdef FRAGMENT
uniform sampler2D texture0;

float lightOf(vec3 c) { return dot(c, vec3(.3, .59, .11)); }

void main() {
    vec2 px = size.zw;
    vec3 here = texture(texture0, uv).rgb;
    float c = lightOf(here);
    float nw = lightOf(texture(texture0, uv + vec2(-.5, .5) * px).rgb), ne = lightOf(texture(texture0, uv + vec2(.5, .5) * px).rgb);
    float sw = lightOf(texture(texture0, uv + vec2(-.5, -.5) * px).rgb), se = lightOf(texture(texture0, uv + vec2(.5, -.5) * px).rgb);
    float least = min(c, min(min(nw, ne), min(sw, se))), most = max(c, max(max(nw, ne), max(sw, se)));
    if (most - least < max(.04, most * .11)) {
        picture = vec4(here, 1.);
        return;
    }
    vec2 along = vec2((sw + se) - (nw + ne), (nw + sw) - (ne + se));
    along = clamp(along / (min(abs(along.x), abs(along.y)) + (nw + ne + sw + se) * .03 + .01), -6., 6.) * px;
    vec3 near = .5 * (texture(texture0, uv + along * -.167).rgb + texture(texture0, uv + along * .167).rgb);
    vec3 far = near * .5 + .25 * (texture(texture0, uv + along * -.5).rgb + texture(texture0, uv + along * .5).rgb);
    float l = lightOf(far);
    picture = vec4(l < least || l > most ? near : far, 1.);
}
#endif
