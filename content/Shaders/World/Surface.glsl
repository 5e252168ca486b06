// The surface of everything that stands in the world. TEXCOORD says where in its picture it reads.
library "World/Surface"
@both
uniform sampler2D _MainTex;
uniform sampler2D _BumpMap;
uniform sampler2D _ReflectionTex;
uniform vec4 _Color;
uniform vec4 _BaseColor;
uniform vec4 _SideColor;
uniform vec4 _EmissionColor;
uniform vec4 _AdditiveColor;
uniform vec4 _RimLightColor;
uniform float _RimLightCoeff;
uniform float _Alpha;
uniform float _Brightness;
uniform float _Specularity;
uniform float _ReflectionStrength;
uniform float _CutoutThreshold;
void main()
{
    vec4 surface = texture(_MainTex, TEXCOORD);
#ifdef PBR_TRANSPARENT_CUTOUT_ON
    if (surface.a < _CutoutThreshold)
        discard;
#endif
    // Vertex colours without alpha are cloth of the side.
    vec3 color = surface.rgb * mix(vColor.rgb * _SideColor.rgb, vColor.rgb, vColor.a) * _Color.rgb * _BaseColor.rgb;
    vec3 n = normalize(vNormal);
#ifdef PBR_USE_NORMALMAP
    n = normalize(n + (texture(_BumpMap, vTexCoord).xyz * 2.0 - 1.0) * vec3(0.5, 0.0, 0.5));
#endif
    float reaches = 1.0;
#ifdef PBR_USE_REALTIME_SHADOWS
    reaches = lightReaches(n);
#endif
#ifdef PBR_CHARACTER
    vec3 direction = _DirectionalLightDir1.xyz;
    vec3 light = lightOn(n, direction, _DirectionalLightColor1.rgb, mix(1.0, reaches, 0.5));
#else
    vec3 direction = _DirectionalLightDir.xyz;
    vec3 light = lightOn(n, direction, _DirectionalLightColor.rgb, reaches);
#endif
    color *= light * _Brightness;
#if defined(PBR_CHARACTER) || defined(PBR_USE_LIGHT_SPECULAR) || defined(PBR_USE_REFLECTIONS)
    vec3 eye = normalize(_CameraPosition - vPlace);
#endif
#ifdef PBR_USE_LIGHT_SPECULAR
    color += vec3(pow(max(dot(reflect(direction, n), eye), 0.0), 24.0)) * _Specularity * reaches;
#endif
#ifdef PBR_USE_REFLECTIONS
    vec3 mirrored = reflect(-eye, n);
    color += texture(_ReflectionTex, mirrored.xz * 0.25 + 0.5).rgb * _ReflectionStrength;
#endif
#ifdef PBR_CHARACTER
    float rim = 1.0 - max(dot(n, eye), 0.0);
    color += _RimLightColor.rgb * rim * rim * _RimLightCoeff;
#endif
    color += _EmissionColor.rgb + _AdditiveColor.rgb * _AdditiveColor.a;
    fColor = vec4(min(color, 1.0), 1.0) * clamp(_Alpha * _Color.a, 0.0, 1.0);
}
