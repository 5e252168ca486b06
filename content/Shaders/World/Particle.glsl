// Small pictures that glow or cover. Textures are premultiplied; _Glow 1 only adds light.
// With _Shaded 1 the picture's middle grey takes the colour, while its white stays white and its black stays black.
shader "World/Particle"
tag RenderType Transparent
queue 3000
texture _MainTex white
color _Color #ffffff
float _Glow 0
float _Shaded 0
blend One OneMinusSourceAlpha
depth test
cull off
@vertex
in vec3 aPosition;
in vec4 aColor;
in vec2 aTexCoord0;
out vec4 vColor;
out vec2 vTexCoord;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform vec4 _Color;
void main()
{
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0));
    vColor = aColor * _Color;
    vTexCoord = aTexCoord0;
}
@fragment
in vec4 vColor;
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform float _Glow;
uniform float _Shaded;
#include "Shaders/World/Tint"
void main()
{
    vec4 picture = texture(_MainTex, vTexCoord);
    fColor = vec4(tinted(picture, vColor.rgb, _Shaded), picture.a * (1.0 - _Glow)) * vColor.a;
}
