// A picture on the ground that grows from its middle. _FadeParams: how far it has faded, how sharply; how far it reaches,
// and how soft its tips are.
shader "World/Crack"
tag RenderType Transparent
queue 2960
texture _MainTex white
color _Color #ffffff
vector _FadeParams 0 1 1 0.3
blend One OneMinusSourceAlpha
depth test
@vertex
#include "Shaders/PlainVertex"
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform vec4 _FadeParams;
void main()
{
    float grown = clamp((_FadeParams.z + _FadeParams.w - length(vTexCoord - 0.5) * 2.0) / _FadeParams.w, 0.0, 1.0);
    fColor = texture(_MainTex, vTexCoord) * _Color * grown * pow(1.0 - _FadeParams.x, _FadeParams.y);
}
