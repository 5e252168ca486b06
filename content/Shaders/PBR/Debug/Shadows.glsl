// White where the main light arrives, black in its shadow.
shader "PBR/Debug/Shadows"
tag RenderType Opaque
texture _ShadowMap white
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
#define SHOWN vec3(lightReaches(n))
#include "Shaders/PBR/Debug/Probe"
