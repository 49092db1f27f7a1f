// Creatures, weapons and props: painted by vertex colours, lit like the land.
#include "light.glsl"
VARYING vec3 spot, normal;
VARYING vec4 paint;

#ifdef VERTEX
#include "model.glsl"
void main() {
    placeVertex(spot, normal);
    paint = vertexColor;
    gl_Position = project * vec4(spot, 1.);
}
#else
uniform vec4 color, heat, gloss;
out vec4 picture;

void main() {
    vec3 n = normalize(normal), way = normalize(spot - eye);
    float facing = max(0., dot(n, -way));
    if (isThermal) {
        picture = vec4(vec3(heat.x * (.6 + .4 * facing)), 1.);
        return;
    }
    vec3 skin = paint.rgb * paint.rgb * color.rgb;
    float wrapped = max(0., (dot(n, sun) + .2) / 1.2), edge = pow(1. - facing, 4.);
#ifdef SHADED
    wrapped *= 1. - .75 * shadowAt(spot); // floors; a body would lie in its own shadow
#endif
    vec3 light = skin * (sunColor * wrapped + skyColor * (.6 + .4 * n.y) + bounce * (.5 - .5 * n.y));
    light += sunColor * edge * .12 * max(0., dot(way, sun) * .6 + .4) * skin;
    if (gloss.x > 0.) {
        vec3 half_ = normalize(sun - way), mirrored = reflect(way, n);
        vec3 around = mix(bounce * .5, skyColor, smoothstep(-.25, .5, mirrored.y));
        light += sunColor * pow(max(0., dot(n, half_)), mix(12., 90., gloss.x)) * gloss.x * gloss.x * .4 + around * gloss.x * (edge * .55 + .045);
    }
    picture = vec4(tone(inAir(light, spot)), 1.) * color.a;
}
#endif
