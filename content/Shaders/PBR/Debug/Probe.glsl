// Paints a surface with one of its properties: the colour SHOWN.
library "PBR/Debug/Probe"
@both
uniform sampler2D _ReflectionTex;
uniform float _Specularity;
uniform float _Smoothness;
uniform float _ReflectionStrength;
uniform float _Reflectivity;
void main()
{
    vec3 n = normalize(vNormal);
    vec3 eye = normalize(_CameraPosition - vPlace);
    vec2 readAt = reflect(-eye, n).xz * 0.25 + 0.5;
    vec3 reflected = texture(_ReflectionTex, readAt).rgb;
    float highlight = pow(max(dot(reflect(_DirectionalLightDir.xyz, n), eye), 0.0), 24.0);
    fColor = vec4(SHOWN, 1.0);
}
