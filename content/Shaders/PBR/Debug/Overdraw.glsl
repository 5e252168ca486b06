// Each layer adds a little light: the brighter a place, the more often it is drawn.
shader "PBR/Debug/Overdraw"
blend One One
depth off
cull off
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
void main() { fColor = vec4(0.12, 0.05, 0.02, 1.0); }
