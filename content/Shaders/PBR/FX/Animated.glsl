// The same for surfaces that flow: their picture moves, and a second one bends it.
shader "PBR/FX/Animated"
tag RenderType Opaque
queue 2000
texture _MainTex white
texture _BumpMap white
texture _ReflectionTex white
texture _Mask white
texture _ShadowMap white
color _Color #ffffff
color _BaseColor #ffffff
color _SideColor #4c8cb5
color _Ambient #5b5468
color _EmissionColor #000000
color _AdditiveColor #000000
color _RimLightColor #f3d38a
float _RimLightCoeff 0
float _Brightness 1
float _Specularity 0
float _ReflectionStrength 0
float _CutoutThreshold 0.5
float _Alpha 1
vector _Scroll 0.05 0 0 0
float _Progress 0
feature PBR_CHARACTER PBR_TRANSPARENT_CUTOUT_ON
keywords PBR_USE_REALTIME_SHADOWS PBR_USE_REALTIME_SHADOWS_OFF
keywords PBR_USE_NORMALMAP_OFF PBR_USE_NORMALMAP
keywords PBR_USE_REFLECTIONS_OFF PBR_USE_REFLECTIONS
keywords PBR_USE_BOX_CORRECTION_OFF PBR_USE_BOX_CORRECTION
keywords PBR_USE_LIGHT_SPECULAR PBR_USE_LIGHT_SPECULAR_OFF
keywords PBR_LIGHTS_USE_0 PBR_LIGHTS_USE_1
keywords PBR_ANIMATED_USE_FLOWMAP PBR_ANIMATED_USE_FLOWMAP_OFF
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
uniform sampler2D _Mask;
uniform vec4 _Scroll;
uniform float _Progress;
vec2 flowing()
{
    vec2 place = vTexCoord + _Scroll.xy * _Progress;
#ifdef PBR_ANIMATED_USE_FLOWMAP
    place += (texture(_Mask, vTexCoord).xy - 0.5) * _Scroll.zw * sin(_Progress);
#endif
    return place;
}
#define TEXCOORD flowing()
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
    color += _EmissionColor.rgb + _AdditiveColor.rgb;
    fColor = vec4(color, 1.0);
}
