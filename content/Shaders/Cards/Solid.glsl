// One face of a card that lies among others: what is nearer covers what is further away, whichever is drawn first.
shader "Cards/Solid"
tag RenderType Transparent
queue 3000
texture _MainTex white
color _Color #ffffff
blend One OneMinusSourceAlpha
depth write
@vertex
#include "Shaders/PlainVertex"
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _Color;
void main()
{
    vec4 picture = texture(_MainTex, vTexCoord);
    if (picture.a < 0.4)
        discard;
    fColor = picture * vec4(_Color.rgb, 1.0) * _Color.a;
}
