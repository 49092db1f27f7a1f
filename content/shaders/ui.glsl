// The interface: pictures of one page and letters of another in the same draw call.
VARYING vec2 uv;
VARYING vec2 at;
VARYING vec4 tint;
VARYING vec4 clip;
VARYING vec4 effect; // grey, additive, softness of the mask in pixels, letter
VARYING vec2 edge;

#ifdef VERTEX
layout(location = 0) in vec3 cornerPlace;
layout(location = 1) in vec2 cornerUv;
layout(location = 2) in vec4 cornerClip;
layout(location = 3) in vec4 cornerColor;
layout(location = 4) in vec4 cornerEffect;
layout(location = 5) in vec2 cornerEdge;
uniform mat4 plane;

void main() {
    uv = cornerUv;
    at = cornerPlace.xy;
    tint = vec4(cornerColor.rgb * cornerColor.a, cornerColor.a);
    clip = cornerClip;
    effect = cornerEffect;
    edge = cornerEdge;
    gl_Position = plane * vec4(cornerPlace, 1.);
}
#else
uniform sampler2D texture0; // pictures, colours multiplied by alpha
uniform sampler2D texture1; // letters, as distances to their edge
out vec4 result;

#ifdef FLASH
uniform vec4 flash;      // where the band is now, its width, its slope, its strength; in shares of the picture's page
uniform vec4 flashColor;
#endif

void main() {
    vec4 c;
    if (effect.a > .5)
        c = vec4(clamp((texture(texture1, uv).r - edge.x) * edge.y + .5, 0., 1.));
    else
        c = texture(texture0, uv);
    c *= tint;
#ifdef FLASH
    float band = 1. - clamp(abs(uv.x + uv.y * flash.z - flash.x) / flash.y, 0., 1.);
    c.rgb += flashColor.rgb * (band * flash.w * c.a);
#endif
    c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(.3, .55, .15)) * .8), effect.r);
    float soft = max(effect.b * 255., 1.);
    vec2 inside = clamp((at - clip.xy) / soft, 0., 1.) * clamp((clip.zw - at) / soft, 0., 1.);
    c *= inside.x * inside.y;
    result = vec4(c.rgb, c.a * (1. - effect.g));
}
#endif
