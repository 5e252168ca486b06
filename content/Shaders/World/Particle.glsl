// Small pictures that glow or cover. Textures are premultiplied; _Glow 1 only adds light.
shader "World/Particle"
tag RenderType Transparent
queue 3000
texture _MainTex white
float _Glow 0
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
void main()
{
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0));
    vColor = vec4(aColor.rgb * aColor.a, aColor.a);
    vTexCoord = aTexCoord0;
}
@fragment
in vec4 vColor;
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform float _Glow;
void main()
{
    vec4 color = texture(_MainTex, vTexCoord) * vColor;
    fColor = vec4(color.rgb, color.a * (1.0 - _Glow));
}
