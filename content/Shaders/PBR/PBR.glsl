// Everything that stands in the world: ground, props and figures.
shader "PBR/PBR"
tag RenderType Opaque
queue 2000
fades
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
feature PBR_CHARACTER PBR_TRANSPARENT_CUTOUT_ON
keywords PBR_USE_REALTIME_SHADOWS PBR_USE_REALTIME_SHADOWS_OFF
keywords PBR_USE_NORMALMAP_OFF PBR_USE_NORMALMAP
keywords PBR_USE_REFLECTIONS_OFF PBR_USE_REFLECTIONS
keywords PBR_USE_BOX_CORRECTION_OFF PBR_USE_BOX_CORRECTION
keywords PBR_USE_LIGHT_SPECULAR PBR_USE_LIGHT_SPECULAR_OFF
keywords PBR_LIGHTS_USE_0 PBR_LIGHTS_USE_1
@both
#include "Shaders/World/Light"
@vertex
void main() { placeVertex(); }
@fragment
#define TEXCOORD vTexCoord
#include "Shaders/World/Surface"
