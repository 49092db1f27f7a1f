// What a thing hides from the sun.
#include "light.glsl"
#ifdef VERTEX
#include "model.glsl"
void main() {
    vec3 spot, normal;
    placeVertex(spot, normal);
    gl_Position = project * vec4(spot, 1.);
}
#else
out vec4 picture;
void main() { picture = vec4(1.); }
#endif
