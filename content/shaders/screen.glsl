// For passes over the whole picture. A pass that reads texture0 replaces the picture; others are laid over it, colours multiplied by alpha.
VARYING vec2 uv;
uniform vec4 size; // of the picture in pixels, and one pixel in uv
uniform float strength;

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexTexCoord;
void main() {
    uv = vertexTexCoord;
    gl_Position = vec4(vertexPosition, 1.);
}
#else
out vec4 picture;
#endif
