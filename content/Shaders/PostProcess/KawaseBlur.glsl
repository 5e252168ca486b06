// One pass of a blur: the four neighbours at the distance in _TexelOffset.z.
shader "PostProcess/KawaseBlur"
queue 3000
texture _MainTex white
vector _TexelOffset 0 0 0 0
depth off
cull off
@vertex
#include "Shaders/PostProcess/FullScreen"
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _TexelOffset;
void main()
{
    vec2 reach = _TexelOffset.xy * (_TexelOffset.z + 0.5);
    fColor = (texture(_MainTex, vTexCoord + reach) + texture(_MainTex, vTexCoord - reach)
        + texture(_MainTex, vTexCoord + vec2(reach.x, -reach.y)) + texture(_MainTex, vTexCoord + vec2(-reach.x, reach.y))) * 0.25;
}
