// Where in the picture of reflections each surface reads.
shader "PBR/Debug/ReflectionsRead"
tag RenderType Opaque
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
#define SHOWN vec3(readAt, 0.0)
#include "Shaders/PBR/Debug/Probe"
