// Polished stone: lamps, flames and spells are seen in it as long soft gleams, broken by its joints. The picture says where it is.
shader "World/Polished"
tag RenderType Transparent
queue 2600
texture _MainTex white
float _Strength 0.5
blend One OneMinusSourceAlpha
depth test
@vertex
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vTexCoord;
out vec3 vPlace;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
void main()
{
    vec4 place = _ObjectToWorld * vec4(aPosition, 1.0);
    gl_Position = _ViewProjection * place;
    vPlace = place.xyz;
    vTexCoord = aTexCoord0;
}
@fragment
in vec2 vTexCoord;
in vec3 vPlace;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform sampler2D _GroundSun;
uniform vec4 _GroundArea;
uniform vec3 _CameraPosition;
uniform float _Strength;
#include "Shaders/World/Lamps"

float brightness(vec2 offset)
{
    return dot(texture(_GroundSun, (vPlace.xz + offset - _GroundArea.xy) * _GroundArea.zw).rgb, vec3(0.3, 0.6, 0.1));
}

vec3 gleam(vec3 to, float fading, vec3 color, vec3 n, vec3 eye)
{
    // How far the surface would have to lean for a mirror; towards the eye it is more forgiving.
    float away = length(to) + 0.001;
    vec2 lean = normalize(to / away + eye).xz - n.xz;
    return color * (exp(-320.0 * lean.x * lean.x - 60.0 * lean.y * lean.y) * max(1.0 - away * fading * 0.7, 0.0));
}

void main()
{
    // The painting itself says how even the stone is, and that joints are dull.
    float here = brightness(vec2(0.0));
    vec3 n = normalize(vec3(0.5 * (here - brightness(vec2(0.02, 0.0))), 1.0, 0.5 * (here - brightness(vec2(0.0, 0.02)))));
    vec3 eye = normalize(_CameraPosition - vPlace), light = vec3(0.0);
    for (int i = 0; i < 12; i++)
        light += gleam(_LampPlaces[i].xyz - vPlace, _LampPlaces[i].w, _LampColors[i].rgb, n, eye);
    for (int i = 0; i < 6 && _SpellPlaces[i].w > 0.0; i++)
    {
        // Of a long light, the eye sees the place that mirrors it best.
        vec3 to = _SpellPlaces[i].xyz - vPlace;
        to.x = clamp(eye.x * to.z / eye.z, to.x - _SpellColors[i].a, to.x + _SpellColors[i].a);
        light += gleam(to, _SpellPlaces[i].w, _SpellColors[i].rgb * 0.15, n, eye);
    }
    fColor = vec4(light * (_Strength * smoothstep(0.1, 0.4, here) * texture(_MainTex, vTexCoord).a), 0.0);
}
