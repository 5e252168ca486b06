// Letters are white in the texture. Emoji have their own colours.
shader "Unlit/Dynamic Font"
tag RenderType Transparent
queue 3000
texture _MainTex white
float _Alpha 1
vector _ClipSharpness 1000 1000 0 0
keywords GUI_CLIP_OFF GUI_CLIP_ALPHA GUI_CLIP_SOFT GUI_CLIP_DISCARD
feature COLOR_OVER_ON
blend One OneMinusSourceAlpha
depth off
cull off
@both
#include "Shaders/Gui/Common"
@vertex
void main() { placeVertex(); }
@fragment
void main() { writeColor(texture(_MainTex, vTexCoord) * vColor); }
