// A picture on a 3D card inside the GUI: tinted by _Color, or by _GradientColor1 where it glows. Drawn by its queue alone.
shader "Cards/Flat"
tag RenderType Transparent
queue 3000
texture _MainTex white
color _Color #ffffff
color _GradientColor1 #ffffff
float _Glow 0
blend One OneMinusSourceAlpha
depth off
cull off
@vertex
#include "Shaders/PlainVertex"
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform vec4 _GradientColor1;
uniform float _Glow;
void main()
{
    vec4 tint = _Color * _GradientColor1;
    fColor = texture(_MainTex, vTexCoord) * vec4(tint.rgb, 1.0 - _Glow) * tint.a;
}
