// What all lit shaders share: vertex colours, the scene's directional lights, the nearest flame, and shadows.
library "World/Light"
@both
#ifdef VERTEX
in vec3 aPosition;
in vec3 aNormal;
in vec4 aColor;
in vec2 aTexCoord0;
in vec2 aTexCoord1;
out vec4 vColor;
out vec3 vNormal;
out vec3 vPlace;
out vec2 vTexCoord;
out vec2 vLightmap;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;

void placeVertex()
{
    vec4 place = _ObjectToWorld * vec4(aPosition, 1.0);
    gl_Position = _ViewProjection * place;
    vPlace = place.xyz;
    vNormal = mat3(_ObjectToWorld) * aNormal;
    vColor = aColor;
    vTexCoord = aTexCoord0;
    vLightmap = aTexCoord1;
}
#else
in vec4 vColor;
in vec3 vNormal;
in vec3 vPlace;
in vec2 vTexCoord;
in vec2 vLightmap;
out vec4 fColor;
uniform vec3 _CameraPosition;
uniform vec4 _Ambient;
uniform vec4 _DirectionalLightDir;
uniform vec4 _DirectionalLightColor;
uniform vec4 _DirectionalLightDir1;
uniform vec4 _DirectionalLightColor1;
uniform vec4 _LightPosAten_0;
uniform vec4 _LightColor_0;
uniform sampler2D _ShadowMap;
uniform mat4 _World2ShadowCamera;

// 1 in the light, 0 in the shadow; the edge is softened over nine samples.
float lightReaches(vec3 normal)
{
    vec3 p = (_World2ShadowCamera * vec4(vPlace + normal * 0.02, 1.0)).xyz;
    p.xy = p.xy * 0.5 + 0.5;
    if (p.x < 0.0 || p.y < 0.0 || p.x > 1.0 || p.y > 1.0)
        return 1.0;
    vec2 texel = 1.0 / vec2(textureSize(_ShadowMap, 0));
    float lit = 0.0;
    for (int x = -1; x <= 1; x++)
        for (int y = -1; y <= 1; y++)
            lit += p.z - 0.002 <= texture(_ShadowMap, p.xy + vec2(x, y) * texel).r ? 1.0 : 0.0;
    return lit / 9.0;
}

vec3 lightOn(vec3 normal, vec3 direction, vec3 color, float reaches)
{
    vec3 light = _Ambient.rgb * (0.8 + 0.2 * normal.y);
    light += color * max(dot(normal, -direction), 0.0) * reaches;
#ifdef PBR_LIGHTS_USE_1
    vec3 toFlame = _LightPosAten_0.xyz - vPlace;
    float near = max(1.0 - length(toFlame) * _LightPosAten_0.w, 0.0);
    light += _LightColor_0.rgb * near * near * (0.4 + 0.6 * max(dot(normal, normalize(toFlame)), 0.0));
#endif
    return light;
}
#endif
