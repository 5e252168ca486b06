// Which way each surface faces: right is red, up is green, away is blue.
shader "PBR/Debug/Normals"
tag RenderType Opaque
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
#define SHOWN n * 0.5 + 0.5
#include "Shaders/PBR/Debug/Probe"
