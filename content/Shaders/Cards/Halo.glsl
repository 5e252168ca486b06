// Light on one face of a solid card, which covers it where it is nearer.
shader "Cards/Halo"
tag RenderType Transparent
queue 3000
texture _MainTex white
color _Color #ffffff
color _GradientColor1 #ffffff
float _Glow 0
blend One OneMinusSourceAlpha
depth test
@vertex
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vTexCoord;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
void main()
{
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0));
    vTexCoord = aTexCoord0;
}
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
