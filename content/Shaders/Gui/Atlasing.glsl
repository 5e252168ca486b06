// Copies a picture into its place in a run-time atlas.
shader "Vorhale/GUI/AtlasingShader"
tag RenderType Transparent
queue 3000
texture _MainTex white
float _Alpha 1
blend off
depth off
cull off
@both
#include "Shaders/Gui/Common"
@vertex
void main() { placeVertex(); }
@fragment
void main() { writeColor(texture(_MainTex, vTexCoord) * vColor); }
