// Heaps of cloud that drift. The picture holds their form, so they are lit anew wherever they come.
#include "dome.glsl"
VARYING vec2 uv;
VARYING vec4 sunward; // degrees to the sun; how much haze lies before; which way the picture is turned
#ifdef VERTEX
uniform vec4 paint[4];
void main() {
    uv = vertexTexCoord;
    vec2 way = vertexWay;
    way.x += now * vertexMore.x;
    vec2 toSun = paint[3].xy - vec2(mod(way.x + 180., 360.) - 180., way.y);
    toSun.x = mod(toSun.x + 180., 360.) - 180.;
    sunward = vec4(toSun, .15 + .6 * (1. - smoothstep(2., 20., vertexMore.z)), vertexMore.y);
    gl_Position = onSky(way);
}
#else
uniform sampler2D texture0;
uniform vec4 paint[4];
out vec4 picture;
void main() {
    vec4 form = texture(texture0, uv);
    if (isThermal) {
        picture = vec4(vec3(.06) * form.a, form.a);
        return;
    }
    float far = length(sunward.xy);
    float lit = clamp(form.b + .42 * dot((form.rg * 2. - 1.) * vec2(sunward.w, 1.), sunward.xy / (far + 4.)), 0., 1.), edge = 1. - form.a * form.a;
    vec3 light = mix(paint[1].rgb, paint[0].rgb, lit) + paint[2].rgb * exp(-far / 13.) * (.25 + .9 * edge);
    // Before the sun a cloud is thin and bright.
    float a = form.a * .96 * (1. - sunward.z * .75) * (.1 + .9 * smoothstep(1.5, 9., far));
    picture = vec4(tone(light) * a, a);
}
#endif
