// Takes the colour out of the picture, but for where the mask is bright.
shader "PostProcess/Desaturation"
queue 3000
texture _MainTex white
texture _MaskTex white
float _DesaturationStr 1
depth off
cull off
@vertex
#include "Shaders/PostProcess/FullScreen"
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform sampler2D _MaskTex;
uniform float _DesaturationStr;
void main()
{
    vec4 color = texture(_MainTex, vTexCoord);
    float gray = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    fColor = vec4(mix(color.rgb, vec3(gray), _DesaturationStr * (1.0 - texture(_MaskTex, vTexCoord).r)), color.a);
}
