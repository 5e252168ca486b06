// A frozen picture of the screen; its edges may darken.
shader "PostProcess/Backdrop"
queue 3000
texture _MainTex white
texture _VignetteTex white
float _VignetteAlpha 0
float _Alpha 1
feature VIGNETTE
blend One OneMinusSourceAlpha
depth off
cull off
@vertex
#include "Shaders/PlainVertex"
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform sampler2D _VignetteTex;
uniform float _VignetteAlpha;
uniform float _Alpha;
void main()
{
    vec3 color = texture(_MainTex, vTexCoord).rgb;
#ifdef VIGNETTE
    color *= mix(vec3(1.0), texture(_VignetteTex, vTexCoord).rgb, _VignetteAlpha);
#endif
    fColor = vec4(color, 1.0) * _Alpha;
}
