// Only the highlights of the main light.
shader "PBR/Debug/Specular"
tag RenderType Opaque
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
#define SHOWN vec3(highlight * _Specularity)
#include "Shaders/PBR/Debug/Probe"
