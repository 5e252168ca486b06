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
#endif
uniform vec4 _Color;
uniform vec4 _Haze;
uniform vec4 _DirectionalLightColor;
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
uniform vec4 _DirectionalLightDir;
uniform vec4 _LampPlaces[12];
uniform vec4 _LampColors[12];
uniform vec4 _LightPosAten_0;
uniform vec4 _LightColor_0;

vec3 lamp(vec4 place, vec4 color, vec3 p, vec3 n)
{
    vec3 to = place.xyz - p;
    float away = length(to) + 0.001;
    float near = max(1.0 - away * place.w, 0.0);
    return color.rgb * (near * near * (0.35 + 0.65 * max(dot(n, to) / away, 0.0)));
}

vec3 lightWithoutSun(vec3 p, vec3 n)
{
    vec3 light = mix(_Bounce.rgb, _Sky.rgb, n.y * 0.5 + 0.5);
    for (int i = 0; i < 12; i++)
        light += lamp(_LampPlaces[i], _LampColors[i], p, n);
#ifdef PBR_LIGHTS_USE_1
    light += lamp(_LightPosAten_0, _LightColor_0, p, n);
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
    vColor = lightWithoutSun(p, vec3(0.0, 1.0, 0.0)) * (1.0 - haze);
    vGround = vec4(aTexCoord0, sun * -_DirectionalLightDir.y * (1.0 - haze), haze);
#ifdef PBR_USE_REALTIME_SHADOWS
    vShadow = (_World2ShadowCamera * vec4(p, 1.0)).xyz * vec3(0.5, 0.5, 1.0) + vec3(0.5, 0.5, -0.002);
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
#endif
    gl_Position = _ViewProjection * vec4(p, 1.0);
}
@fragment
out vec4 fColor;
uniform sampler2D _MainTex;
uniform sampler2D _ShadowMap;
uniform float _Alpha;
void main()
{
#ifdef PBR_GROUND
    vec4 paint = texture(_MainTex, vGround.xy);
#ifdef PBR_USE_REALTIME_SHADOWS
    if (max(abs(vShadow.x - 0.5), abs(vShadow.y - 0.5)) < 0.5)
    {
        vec2 texel = vec2(0.7, -0.7) / vec2(textureSize(_ShadowMap, 0));
        vec4 depths = vec4(textureLod(_ShadowMap, vShadow.xy + texel.xx, 0.0).r, textureLod(_ShadowMap, vShadow.xy + texel.xy, 0.0).r,
                           textureLod(_ShadowMap, vShadow.xy + texel.yx, 0.0).r, textureLod(_ShadowMap, vShadow.xy + texel.yy, 0.0).r);
        paint.a = min(paint.a, dot(step(vShadow.z, depths), vec4(0.25)));
    }
#endif
    fColor = vec4(paint.rgb * (vColor + _DirectionalLightColor.rgb * (vGround.z * paint.a)) + _Haze.rgb * vGround.w, 1.0);
#else
    fColor = vec4(vColor, 1.0) * (_Alpha * _Color.a);
#endif
}
