// The glass at a scope's end. It shows a picture that was kept of the field, enlarged and dim, wherever the glass is on its way to the eye.
// seen: how far that picture's middle has moved since, and what takes half the screen to its texture; 0 without a picture.
#include "light.glsl"
VARYING vec4 corner, middle;
#ifdef VERTEX
#include "model.glsl"
void main() {
    vec3 spot, normal;
    placeVertex(spot, normal);
    corner = gl_Position = project * vec4(spot, 1.);
    vec4 centre = project * vec4(put(place, vec3(0., 0., vertexPosition.z)), 1.);
    middle = vec4(centre.xy / centre.w, vertexPosition.xy * 55.); // so the rim is at 1
}
#else
uniform sampler2D texture0;
uniform vec4 seen;
out vec4 picture;
void main() {
    vec2 at = (corner.xy / corner.w - middle.xy) * seen.zw - seen.xy;
    float rim = dot(middle.zw, middle.zw);
    vec3 glass = tone(skyColor) * (.08 + .18 * rim * rim);
    vec3 field = texture(texture0, 1. - abs(1. - mod(at + .5, 2.))).rgb; // beyond its edge the picture goes on mirrored, however far the view has turned
    picture = vec4(mix(glass, field * (.62 - .4 * rim * rim), step(.0001, seen.z)), 1.);
}
#endif
