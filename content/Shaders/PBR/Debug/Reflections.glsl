// Only what each surface reflects.
shader "PBR/Debug/Reflections"
tag RenderType Opaque
texture _ReflectionTex white
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
#define SHOWN reflected * max(_ReflectionStrength, _Reflectivity)
#include "Shaders/PBR/Debug/Probe"
