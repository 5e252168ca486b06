// Figures and props in flat colours. Vertex colours with alpha 0 take the side's colour.
shader "World/Figure"
tag RenderType Opaque
queue 2000
texture _MainTex white
color _Color #ffffff
color _SideColor #4c8cb5
vector _KeyLightDirection -0.4 -0.8 0.45 0
color _KeyLightColor #ffe0b3
color _FillLightColor #6b6b8c
@vertex
in vec3 aPosition;
in vec3 aNormal;
in vec4 aColor;
out vec4 vColor;
out vec3 vNormal;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
void main()
{
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0));
    vNormal = mat3(_ObjectToWorld) * aNormal;
    vColor = aColor;
}
@fragment
in vec4 vColor;
in vec3 vNormal;
out vec4 fColor;
uniform vec4 _Color;
uniform vec4 _SideColor;
uniform vec4 _KeyLightDirection;
uniform vec4 _KeyLightColor;
uniform vec4 _FillLightColor;
void main()
{
    vec3 n = normalize(vNormal);
    float key = max(dot(n, -normalize(_KeyLightDirection.xyz)), 0.0);
    vec3 light = _KeyLightColor.rgb * key + _FillLightColor.rgb * (0.75 + 0.25 * n.y);
    vec3 color = mix(vColor.rgb * _SideColor.rgb, vColor.rgb, vColor.a);
    fColor = vec4(color * _Color.rgb * light, 1.0);
}
