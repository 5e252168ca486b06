// Every surface as a perfect mirror.
shader "PBR/Debug/ReflectionsPure"
tag RenderType Opaque
texture _ReflectionTex white
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
#define SHOWN reflected
#include "Shaders/PBR/Debug/Probe"
