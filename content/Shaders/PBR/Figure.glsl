// Units and wizards: painted toys in a soft light, with a dark line where they turn away. They are a few dozen pixels high, so the
// light is reckoned by the vertex, and no shadow falls on them.
shader "PBR/Figure"
tag RenderType Opaque
queue 2000
fades
color _Color #ffffff
color _SideColor #4c9cf0
color _Ambient #aca2c0
color _Ink #3a2458
color _EmissionColor #000000
color _AdditiveColor #000000
float _CutoutThreshold 0
float _Alpha 1
feature PBR_TRANSPARENT_CUTOUT_ON
keywords PBR_LIGHTS_USE_0 PBR_LIGHTS_USE_1
@vertex
in vec3 aPosition;
in vec3 aNormal;
in vec4 aColor;
in vec2 aTexCoord2;
out vec4 vColor;
#ifdef PBR_TRANSPARENT_CUTOUT_ON
out vec3 vPlace;
#endif
#ifdef PBR_LIGHTS_USE_1
out float vGlow;
uniform sampler2D _GroundSun;
uniform vec4 _GroundArea;
uniform vec4 _DirectionalLightDir;
uniform vec4 _Sky;
#include "Shaders/World/Lamps"
// Most of it comes from one side, so that a figure keeps its form.
const float AROUND = 0.12;
#endif
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform vec3 _CameraPosition;
uniform vec4 _SideColor;
uniform vec4 _Ambient;
uniform vec4 _DirectionalLightDir1;
uniform vec4 _DirectionalLightColor1;
uniform vec4 _LightPosAten_0;
uniform vec4 _LightColor_0;
void main()
{
    vec4 place = _ObjectToWorld * vec4(aPosition, 1.0);
    gl_Position = _ViewProjection * place;
    vec3 n = normalize(mat3(_ObjectToWorld) * aNormal);
    float facing = dot(n, normalize(_CameraPosition - place.xyz));
    float lit = smoothstep(-0.2, 0.9, dot(n, -_DirectionalLightDir1.xyz));
    vec3 light = _Ambient.rgb * (0.88 + 0.12 * n.y) + _DirectionalLightColor1.rgb * lit * 0.56;
#ifdef PBR_LIGHTS_USE_1
    // Whoever walks through the shade of a gate or a tree is in it, from the feet up. Wizards stand above all shades.
    vec2 foot = place.xz - _DirectionalLightDir.xz * (place.y / _DirectionalLightDir.y);
    float sun = textureLod(_GroundSun, (foot - _GroundArea.xy) * _GroundArea.zw, 0.0).a;
    light *= mix(vec3(0.74, 0.74, 0.88), vec3(1.0), max(sun, step(0.6, _ObjectToWorld[3].y)));
    light += lightFrom(_LightPosAten_0.xyz - place.xyz, _LightPosAten_0.w, _LightColor_0.rgb * 0.6, n, 1.0);
    // Half of its colour is lost, and on cloth nearly all: blue would be grey in the light of a fire, and nobody's.
    vec3 near = (lampLight(place.xyz, n, AROUND) + spellLight(place.xyz, n, AROUND)) * 0.85;
    near /= 1.0 + 0.9 * max(near.r, near.b);
    light += mix(near, vec3(dot(near, vec3(0.35, 0.5, 0.15))), mix(0.95, 0.55, aColor.a));
    // The night sky draws the upper edges.
    light += _Sky.rgb * ((1.0 - smoothstep(0.3, 0.75, facing)) * max(n.y + 0.2, 0.0) * 0.9);
    // However bright the fire, a face keeps its features.
    light /= 1.0 + 0.9 * max(max(light.r, max(light.g, light.b)) - 1.1, 0.0);
#endif
#ifdef PBR_TRANSPARENT_CUTOUT_ON
    vPlace = aPosition;
#endif
    // Vertex colours without alpha are cloth of the side. What glows needs no light and has no line.
    float glow = min(aTexCoord2.x, 1.0);
    vColor = vec4(aColor.rgb * mix(_SideColor.rgb, vec3(1.0), aColor.a) * mix(light, vec3(1.1), glow), facing + glow);
#ifdef PBR_LIGHTS_USE_1
    // Fire and spells draw the edges that look their way, in place of the dark line.
    vec3 edge = spellLight(place.xyz, n, 0.0) * (1.2 * (1.0 - smoothstep(0.0, 0.4, facing)) * (1.0 - glow));
    edge /= 1.0 + 2.0 * max(edge.r, max(edge.g, edge.b));
    float brightest = max(edge.r, max(edge.g, edge.b));
    vColor += vec4(mix(_SideColor.rgb * brightest, edge, aColor.a), brightest);
    vGlow = glow;
#endif
}
@fragment
in vec4 vColor;
#ifdef PBR_LIGHTS_USE_1
in float vGlow;
uniform float _Radiance;
#endif
#ifdef PBR_TRANSPARENT_CUTOUT_ON
in vec3 vPlace;
#endif
out vec4 fColor;
uniform vec4 _Color;
uniform vec4 _Ink;
uniform vec4 _EmissionColor;
uniform vec4 _AdditiveColor;
uniform float _CutoutThreshold;
uniform float _Alpha;
void main()
{
#ifdef PBR_TRANSPARENT_CUTOUT_ON
    // It melts away in blots.
    vec3 waves = sin(vPlace * 23.0 + sin(vPlace.yzx * 17.0) * 2.0);
    if (0.5 + (waves.x + waves.y + waves.z) / 6.0 < _CutoutThreshold)
        discard;
#endif
    vec3 color = vColor.rgb * mix(_Ink.rgb, vec3(1.0), smoothstep(-0.1, 0.42, vColor.a)) * _Color.rgb;
    color += _EmissionColor.rgb + _AdditiveColor.rgb * _AdditiveColor.a;
    fColor = vec4(min(color, 1.0), 1.0) * clamp(_Alpha * _Color.a, 0.0, 1.0);
#ifdef PBR_LIGHTS_USE_1
    // Alpha beyond 1 tells the bloom what shines by itself.
    fColor.a += vGlow * _Radiance * step(1.0, fColor.a);
#endif
}
