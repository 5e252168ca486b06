// Small pictures that glow or cover. Textures are premultiplied; _Glow 1 only adds light.
// With _Shaded 1 the picture's middle grey takes the colour, while its white stays white and its black stays black.
shader "World/Particle"
tag RenderType Transparent
queue 3000
texture _MainTex white
color _Color #ffffff
float _Glow 0
float _Shaded 0
feature BEHIND
blend One OneMinusSourceAlpha
depth test
cull off
@vertex
in vec3 aPosition;
in vec4 aColor;
in vec2 aTexCoord0;
out vec4 vColor;
out vec2 vTexCoord;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform vec4 _Color;
#ifdef BEHIND
uniform vec3 _CameraPosition;
// Where the field ends, and steps and fences begin.
const float FIELD_END = 2.6, ABOVE_GROUND = 0.08;
#endif
void main()
{
    vec4 place = _ObjectToWorld * vec4(aPosition, 1.0);
    gl_Position = _ViewProjection * place;
#ifdef BEHIND
    // It stays where it is seen, but counts as farther away than whoever stands on the field, and nearer than all beyond it.
    vec3 toEye = normalize(_CameraPosition - place.xyz);
    float behind = min((FIELD_END - place.z) / max(-toEye.z, 0.1), (place.y - ABOVE_GROUND) / max(toEye.y, 0.1));
    vec4 farther = _ViewProjection * vec4(place.xyz - toEye * behind, 1.0);
    gl_Position.z = farther.z / farther.w * gl_Position.w;
#endif
    vColor = aColor * _Color;
    vTexCoord = aTexCoord0;
}
@fragment
in vec4 vColor;
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform float _Glow;
uniform float _Shaded;
#include "Shaders/World/Tint"
void main()
{
    vec4 picture = texture(_MainTex, vTexCoord);
    fColor = vec4(tinted(picture, vColor.rgb, _Shaded), picture.a * (1.0 - _Glow)) * vColor.a;
}
