// A living thing in the thermal sight.
#define WARM
#include "body.glsl"
