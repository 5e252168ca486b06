// Bends the picture as a second one says: red and green 0.5 leave it alone.
shader "PostProcess/Distortion"
queue 3000
texture _MainTex white
texture _DistortionTexture white
depth off
cull off
@vertex
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vTexCoord;
void main() { vTexCoord = aTexCoord0; gl_Position = vec4(aPosition, 1.0); }
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform sampler2D _DistortionTexture;
void main() { fColor = texture(_MainTex, vTexCoord + (texture(_DistortionTexture, vTexCoord).rg - 0.5) * 0.1); }
