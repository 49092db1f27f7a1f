// Heaps of cloud that drift. The picture holds their form, so they are lit anew wherever they come.
#include "dome.glsl"
VARYING vec2 uv, toSun;
VARYING vec3 bright, dark;
VARYING float cover;
#ifdef VERTEX
uniform vec4 paint[4];
void main() {
    uv = vertexTexCoord;
    vec2 way = vertexWay;
    way.x += now * vertexMore.x + paint[3].z;
    vec2 sunward = paint[3].xy - way;
    sunward.x = mod(sunward.x + 180., 360.) - 180.;
    float far = length(sunward);
    toSun = sunward / (far + 4.) * vec2(vertexMore.y, 1.) * .84;
    vec3 glow = paint[2].rgb * exp(-far / 13.) * .6;
    bright = tone(paint[0].rgb + glow);
    dark = tone(paint[1].rgb + glow);
    // Low ones lie in the haze; before the sun a cloud is thin and bright.
    cover = .96 * (.89 - .45 * (1. - smoothstep(2., 20., vertexMore.z))) * (.1 + .9 * smoothstep(1.5, 9., far));
    gl_Position = onSky(way);
}
#else
uniform sampler2D texture0;
out vec4 picture;
void main() {
    vec4 form = texture(texture0, uv);
    float a = form.a * cover;
    vec3 c = mix(dark, bright, clamp(form.b + dot(form.rg - .5, toSun), 0., 1.));
    picture = vec4((isThermal ? vec3(.06) : c) * a, a);
}
#endif
