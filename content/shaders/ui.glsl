// The interface: pictures of one page and letters of another in the same draw call.
VARYING vec2 uv;
VARYING vec2 at;
VARYING vec4 tint;
VARYING vec4 clip;
VARYING vec4 effect; // grey, additive, softness of the mask in pixels, whether it is a letter
VARYING vec2 edge;   // letters: which distance is the edge, and how steep they rise; pictures: the place in them, 0 to 1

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

#ifdef SHINE
// A band of light that runs over a picture again and again. Angle in degrees, width and offset in shares of the picture.
uniform vec4 air[8];
uniform vec4 lightColor, lightPower, lightScale, lightAngle, lightDuration, lightInterval, lightOffset;
#endif

void main() {
#ifdef PLAIN
    vec4 picture = texture(texture0, uv) * tint;
    result = vec4(picture.rgb, picture.a * (1. - effect.g));
#else
    vec4 c;
    if (effect.a > .5) {
        // An edge above 1 holds two, and what lies within the inner one is left out.
        float deep = texture(texture1, uv).r, inner = floor(edge.x) / 1000.;
        c = vec4(clamp((deep - fract(edge.x)) * edge.y + .5, 0., 1.));
        if (inner > 0.)
            c *= clamp((inner - deep) * edge.y + .5, 0., 1.);
    }
    else
        c = texture(texture0, uv);
    c *= tint;
#ifdef SHINE
    float run = mod(air[0].w, max(lightInterval.x, .01)) / max(lightDuration.x, .01);
    float slant = tan(radians(90. - lightAngle.x));
    float middle = mix(-.3 - max(slant, 0.), 1.3, run) + lightOffset.x;
    float band = 1. - clamp(abs(edge.x - middle - (1. - edge.y) * slant) / (.15 * lightScale.x), 0., 1.);
    c.rgb += lightColor.rgb * lightPower.x * band * band * c.a;
#endif
    c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(.3, .55, .15)) * .8), effect.r);
    float soft = max(effect.b * 255., 1.);
    vec2 inside = clamp((at - clip.xy) / soft, 0., 1.) * clamp((clip.zw - at) / soft, 0., 1.);
    c *= inside.x * inside.y;
    result = vec4(c.rgb, c.a * (1. - effect.g));
#endif
}
#endif
