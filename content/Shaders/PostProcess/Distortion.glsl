// Bends the picture as a second one says: red and green 0.5 leave it alone.
shader "PostProcess/Distortion"
queue 3000
texture _MainTex white
texture _DistortionTexture white
depth off
cull off
@vertex
#include "Shaders/PostProcess/FullScreen"
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform sampler2D _DistortionTexture;
void main() { fColor = texture(_MainTex, vTexCoord + (texture(_DistortionTexture, vTexCoord).rg - 0.5) * 0.1); }
