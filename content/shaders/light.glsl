// One look for everything outdoors: sun, sky, air and the tone curve. Lengths are units, five to the metre.
uniform mat4 project;
uniform vec4 air[10];
#ifdef THERMAL
const bool isThermal = true;
#else
const bool isThermal = false;
#endif
#define eye air[0].xyz
#define now air[0].w
#define sun air[1].xyz
#define wind air[1].w
#define sunColor air[2].rgb
#define exposure air[2].w
#define skyColor air[3].rgb
#define bounce air[4].rgb
#define clearTo air[4].w
#define leastClear 13. // as the camera's own
#define fogColor air[5].rgb
#define cloudShade air[5].w
#define fogSunColor air[6].rgb
#define rimLight air[6].w
#define fogHalf air[7].x
#define fogMost air[7].y
#define mist air[7].z
#define mistTop air[7].w

// What moving things keep the sun from, as a soft picture taken from the sun. 0 in full light.
uniform sampler2D shadows;
float shadowAt(vec3 place) {
    vec4 p = vec4(place, 1.);
    return texture(shadows, vec2(dot(air[8], p), dot(air[9], p))).r;
}

// A sine, as near as wind and clouds need it: a processor that draws takes several times as long for the real one.
float nearSine(float angle) {
    // Half turns from -1 to 1, a parabola over each half, then drawn in to the sine.
    float t = fract(angle * .15915494 + .5) * 2. - 1., y = 4. * t * (1. - abs(t));
    return y * (.775 + .225 * abs(y));
}

// Clouds pass before the sun: 0 in the open to cloudShade under a thick one.
float cloudAt(vec3 place) {
    vec2 p = place.xz * .011 - now * vec2(.16, .05);
    return cloudShade * smoothstep(.05, .6, nearSine(p.x + 1.7 * nearSine(p.y * .7)) * nearSine(p.y * 1.1 + 1.3 * nearSine(p.x * .6)));
}
// What they leave of the light on a place that gets this much sun.
vec3 underClouds(vec3 place, float sunlit) {
    return mix(vec3(1.), skyColor / (skyColor + sunColor * .45), cloudAt(place) * sunlit);
}
// What is left where something keeps all of the sun off: as dark as the shadows painted into the land, even where those have taken some of it.
vec3 inShade(float sunlit) { return skyColor / (skyColor + sunColor * sunlit * (.15 + .85 * sun.y)); }

// Light as amounts to screen colours: soft highlights, a little more colour.
vec3 tone(vec3 light) {
    vec3 c = light * exposure;
    c = sqrt(clamp(c * (2.51 * c + .03) / (c * (2.43 * c + .59) + .14), 0., 1.));
    return clamp(mix(vec3(dot(c, vec3(.3, .55, .15))), c, 1.15), 0., 1.);
}

// What the air puts before a place: its colour, and how much of it.
vec4 airAt(vec3 place) {
    vec3 way = place - eye;
    float far = length(way);
    float amount = min(.97, fogMost * far / (far + fogHalf) + mist * clamp((mistTop - place.y) / 60., 0., 1.) * far / (far + 450.));
    float toSun = max(0., dot(way, sun) / far);
    toSun *= toSun; toSun *= toSun; toSun *= toSun;
    return vec4(mix(fogColor, fogSunColor, toSun * toSun * .6 + toSun * .2), amount);
}

vec3 inAir(vec3 light, vec3 place) {
    vec4 a = airAt(place);
    return mix(light, a.rgb, a.a);
}

// Poses come as three rows.
vec3 put(vec4 rows[3], vec3 p) {
    vec4 q = vec4(p, 1.);
    return vec3(dot(rows[0], q), dot(rows[1], q), dot(rows[2], q));
}
vec3 turn(vec4 rows[3], vec3 n) { return vec3(dot(rows[0].xyz, n), dot(rows[1].xyz, n), dot(rows[2].xyz, n)); }
