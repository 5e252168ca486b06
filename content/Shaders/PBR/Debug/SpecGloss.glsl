// How shiny each material is (red), and how smooth (green).
shader "PBR/Debug/SpecGloss"
tag RenderType Opaque
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
#define SHOWN vec3(_Specularity, _Smoothness, 0.0)
#include "Shaders/PBR/Debug/Probe"
