// A model's vertices, carried by its bones and its place in the world.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexTexCoord;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;
uniform vec4 place[3];
#ifdef SKINNED
layout(location = 6) in vec4 vertexBones;
layout(location = 7) in vec4 vertexWeights;
uniform vec4 bones[192];
#endif

void placeVertex(out vec3 spot, out vec3 normal) {
    vec3 p = vertexPosition, n = vertexNormal;
#ifdef SKINNED
    ivec4 b = ivec4(vertexBones) * 3;
    vec4 w = vertexWeights;
    vec4 pose[3];
    for (int i = 0; i < 3; i++)
        pose[i] = bones[b.x + i] * w.x + bones[b.y + i] * w.y + bones[b.z + i] * w.z + bones[b.w + i] * w.w;
    p = put(pose, p);
    n = turn(pose, n);
#endif
    spot = put(place, p);
    normal = turn(place, n);
}
