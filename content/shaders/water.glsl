// Still water with small waves. It mirrors a picture that was painted from below the surface, near trees included.
#include "light.glsl"
VARYING vec3 spot;
#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
void main() {
    spot = vertexPosition;
    gl_Position = project * vec4(spot, 1.);
}
#else
uniform sampler2D texture0;
uniform vec4 water, frame; // colour and waves; left, width, top, height of the mirror in degrees
out vec4 picture;

void main() {
    vec3 way = spot - eye;
    float far = length(way);
    way /= far;
    vec2 p = spot.xz * .2;
    float calm = water.a / (1. + far * .004);
    float wave = sin(p.y * .9 + now * 1.1 + sin(p.x * .5 + now * .4) * 2.) + .5 * sin(p.y * 1.7 - now * 1.3 + p.x * .8) + .35 * sin(p.x * 2.3 + p.y * 3.1 + now * 1.7);
    float down = degrees(asin(-way.y)), side = degrees(atan(way.x, way.z));
    vec2 at = vec2(side + .3 * wave * calm, down + wave * .35 * calm * (1. + down * .12));
    // The mirror was painted for the viewer: to the sides and behind him there is only sky to see.
    vec3 sky = tone(mix(fogColor, skyColor * 1.2, smoothstep(1., 30., down))), mirrored = texture(texture0, vec2((at.x - frame.x) / frame.y, (frame.z - at.y) / frame.w)).rgb;
    mirrored = mix(mirrored, sky, smoothstep(.8, 1., abs((at.x - frame.x) / frame.y * 2. - 1.)));
    if (isThermal) {
        picture = vec4(vec3(.07 + .02 * wave * calm), 1.);
        return;
    }
    // Looking down one sees into it, along it the sky.
    float flat_ = pow(1. - clamp(-way.y, 0., 1.), 4.);
    vec3 c = mix(tone(inAir(water.rgb * (skyColor + sunColor * .2) * 1.6, spot)), mirrored, .3 + .62 * flat_);
    float glitter = pow(max(0., dot(reflect(way, normalize(vec3(wave * .03 * calm, 1., wave * .05 * calm))), sun)), 380.);
    picture = vec4(c + tone(sunColor) * glitter * .8, 1.);
}
#endif
