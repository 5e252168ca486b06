// What stands still around a battle. It fills the screen, so all light is reckoned by the vertex: sky, sun, lamps and haze.
// It casts no shadows while the game runs: they are painted into the ground, which is this with PBR_GROUND.
shader "PBR/Scenery"
tag RenderType Scenery
queue 2100
fades
texture _MainTex white
texture _ShadowMap white
color _Color #ffffff
color _SideColor #4c9cf0
color _AdditiveColor #000000
float _Alpha 1
feature PBR_GROUND
keywords PBR_USE_REALTIME_SHADOWS PBR_USE_REALTIME_SHADOWS_OFF
keywords PBR_LIGHTS_USE_0 PBR_LIGHTS_USE_1
@both
#ifdef VERTEX
#define PASSED out
#else
#define PASSED in
#endif
// The finished colour; of the ground only its light, without the sun.
PASSED vec3 vColor;
#ifdef PBR_GROUND
// The place in the painting, how far the sun gets, and the haze. Under software rendering each number passed costs.
PASSED vec4 vGround;
#ifdef PBR_USE_REALTIME_SHADOWS
PASSED vec3 vShadow;
#endif
#ifdef PBR_LIGHTS_USE_1
// Where it is, and from where along the ground most lamps shine on it.
PASSED vec3 vPlace;
PASSED vec2 vFrom;
#endif
#elif defined(PBR_LIGHTS_USE_1)
PASSED float vGlow;
#endif
uniform vec4 _Color;
uniform vec4 _Haze;
uniform vec4 _DirectionalLightDir;
uniform vec4 _DirectionalLightColor;
#include "Shaders/World/Lamps"
// The share of a lamp's light that also reaches what looks away from it.
const float AROUND = 0.35;
@vertex
in vec3 aPosition;
in vec3 aNormal;
in vec4 aColor;
in vec2 aTexCoord0;
in vec2 aTexCoord2;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform mat4 _World2ShadowCamera;
uniform float _Time;
uniform vec4 _SideColor;
uniform vec4 _AdditiveColor;
uniform vec4 _Sky;
uniform vec4 _Bounce;
uniform vec4 _Clearing;
uniform vec4 _LightPosAten_0;
uniform vec4 _LightColor_0;

vec3 lightWithoutSun(vec3 p, vec3 n)
{
    vec3 light = mix(_Bounce.rgb, _Sky.rgb, n.y * 0.5 + 0.5) + lampLight(p, n, AROUND);
#ifdef PBR_LIGHTS_USE_1
    light += lightFrom(_LightPosAten_0.xyz - p, _LightPosAten_0.w, _LightColor_0.rgb, n, AROUND);
#ifndef PBR_GROUND
    light += spellLight(p, n, AROUND);
#endif
#endif
    return light;
}

void main()
{
    vec3 p = (_ObjectToWorld * vec4(aPosition, 1.0)).xyz;
    float far = smoothstep(0.8, 1.9, length((p.xz - _Clearing.xy) * _Clearing.zw));
    float haze = far * _Haze.a;
    float sun = 1.0 - 0.6 * far;
#ifdef PBR_GROUND
    // The painting ends in nothing but haze: the camera of the last blow sees its corners.
    vec2 edge = min(aTexCoord0, 1.0 - aTexCoord0);
    haze = max(haze, 1.0 - smoothstep(0.0, 0.12, min(edge.x, edge.y)));
    vColor = lightWithoutSun(p, vec3(0.0, 1.0, 0.0)) * (1.0 - haze);
    vGround = vec4(aTexCoord0, sun * -_DirectionalLightDir.y * (1.0 - haze), haze);
#ifdef PBR_USE_REALTIME_SHADOWS
    vShadow = (_World2ShadowCamera * vec4(p, 1.0)).xyz * vec3(0.5, 0.5, 1.0) + vec3(0.5, 0.5, -0.002);
#endif
#ifdef PBR_LIGHTS_USE_1
    vPlace = p;
    vFrom = vec2(lampLight(p, vec3(1.0, 0.0, 0.0), 0.0).g - lampLight(p, vec3(-1.0, 0.0, 0.0), 0.0).g,
                 lampLight(p, vec3(0.0, 0.0, 1.0), 0.0).g - lampLight(p, vec3(0.0, 0.0, -1.0), 0.0).g);
#endif
#else
    // What shines by itself and sways is a flame, and hurries.
    float glow = aTexCoord2.x;
    float wind = _Time * (1.6 + 9.0 * glow) + (p.x + p.z) * (1.3 + 6.0 * glow) + p.y * 3.0;
    p += vec3(sin(wind), sin(wind * 1.37) * glow, cos(wind * 0.8) * 0.7) * aTexCoord2.y;
    vec3 n = normalize(mat3(_ObjectToWorld) * aNormal);
    vec3 light = lightWithoutSun(p, n) + _DirectionalLightColor.rgb * sun * max(dot(n, -_DirectionalLightDir.xyz), 0.0);
    // Close to a fire, pale stone would lose its shape in white.
    light /= 1.0 + 0.5 * max(max(light.r, light.g) - 1.05, 0.0);
    vec3 color = aColor.rgb * mix(_SideColor.rgb, vec3(1.0), aColor.a) * _Color.rgb * mix(light, vec3(1.3), glow);
    vColor = mix(color, _Haze.rgb, haze * (1.0 - 0.6 * glow)) + _AdditiveColor.rgb;
#ifdef PBR_LIGHTS_USE_1
    vGlow = glow * (1.0 - haze);
#endif
#endif
    gl_Position = _ViewProjection * vec4(p, 1.0);
}
@fragment
out vec4 fColor;
uniform sampler2D _MainTex;
uniform sampler2D _ShadowMap;
uniform float _Alpha;
uniform float _Radiance;
uniform vec4 _GroundArea;

#if defined(PBR_GROUND) && defined(PBR_USE_REALTIME_SHADOWS)
// Points that fill a disc evenly, turned by another angle in each pixel.
vec2 inDisc(int i, float count, mat2 turn)
{
    float angle = float(i) * 2.4;
    return turn * vec2(cos(angle), sin(angle)) * sqrt((float(i) + 0.5) / count);
}

float depthAt(vec2 offset) { return textureLod(_ShadowMap, vShadow.xy + offset, 0.0).r; }

// A shadow is sharp at the feet, and softer the higher that is which casts it.
float sunReaches()
{
    float angle = 6.2832 * fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    mat2 turn = mat2(cos(angle), sin(angle), -sin(angle), cos(angle));
    float blockers = 0.0, gap = 0.0;
    for (int i = 0; i < 8; i++)
    {
        float above = vShadow.z - depthAt(inDisc(i, 8.0, turn) * 0.0048);
        float blocks = step(0.0, above);
        blockers += blocks;
        gap += blocks * above;
    }
    if (blockers < 0.5)
        return 1.0;
    float reach = clamp(gap / blockers * 0.06, 0.0009, 0.0048), lit = 0.0;
    for (int i = 0; i < 20; i++)
        lit += step(vShadow.z, depthAt(inDisc(i, 20.0, turn) * reach));
    return lit / 20.0;
}
#endif

#if defined(PBR_GROUND) && defined(PBR_LIGHTS_USE_1)
// Pale stones stand out of their dark joints: the painting itself says how rough the ground is.
vec3 roughness(vec3 here)
{
    const float STEP = 0.017, ROUGHNESS = 5.5;
    vec2 near = STEP * _GroundArea.zw;
    vec3 along = texture(_MainTex, vGround.xy + vec2(near.x, 0.0)).rgb, up = texture(_MainTex, vGround.xy + vec2(0.0, near.y)).rgb;
    const vec3 BRIGHTNESS = vec3(0.3, 0.6, 0.1);
    return normalize(vec3(-ROUGHNESS * dot(along - here, BRIGHTNESS), 1.0, -ROUGHNESS * dot(up - here, BRIGHTNESS)));
}
#endif

void main()
{
#ifdef PBR_GROUND
    vec4 paint = texture(_MainTex, vGround.xy);
#ifdef PBR_USE_REALTIME_SHADOWS
    if (max(abs(vShadow.x - 0.5), abs(vShadow.y - 0.5)) < 0.5)
        paint.a = min(paint.a, sunReaches());
#endif
    vec3 light = vColor, sun = _DirectionalLightColor.rgb * (vGround.z * paint.a);
#ifdef PBR_LIGHTS_USE_1
    vec3 n = roughness(paint.rgb);
    light *= clamp(1.0 + dot(n.xz, vFrom) * 1.5, 0.6, 1.6);
    sun *= clamp(dot(n, _DirectionalLightDir.xyz) / _DirectionalLightDir.y, 0.5, 1.6);
    vec3 total = light + sun + spellLight(vPlace, n, AROUND);
    // Next to a fire the ground takes its colour, and not plain white.
    light = total / (1.0 + 0.5 * max(max(total.r, total.g) - 1.3, 0.0)) - sun;
#endif
    fColor = vec4(paint.rgb * (light + sun) + _Haze.rgb * vGround.w, 1.0);
#else
    fColor = vec4(vColor, 1.0) * (_Alpha * _Color.a);
#ifdef PBR_LIGHTS_USE_1
    // Alpha beyond 1 tells the bloom what shines by itself.
    fColor.a += vGlow * _Radiance * step(1.0, fColor.a);
#endif
#endif
}
