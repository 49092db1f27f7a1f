#include "screen.glsl"
#ifdef FRAGMENT
uniform sampler2D texture0;
void main() { picture = vec4(texture(texture0, uv).rgb, 1.); }
#endif
