// Lays a picture over what is there, colours multiplied by alpha.
#include "screen.glsl"
#ifdef FRAGMENT
uniform sampler2D texture0;
void main() { picture = texture(texture0, uv); }
#endif
