// Mixes each pixel of a mask with those around it: four readings between pixels reach all nine.
#include "screen.glsl"
#ifdef FRAGMENT
uniform sampler2D texture0;
void main() {
    vec4 off = size.zwzw * vec4(.5, .5, .5, -.5);
    picture = (texture(texture0, uv + off.xy) + texture(texture0, uv - off.xy) + texture(texture0, uv + off.zw) + texture(texture0, uv - off.zw)) * .25;
}
#endif
