// What stands beyond water or polished stone is seen in it, upside down. The picture says where there is any.
shader "World/Water"
tag RenderType Transparent
queue 2600
texture _MainTex white
texture _Mirror white
// How much of it is seen, and how high the waves go.
float _Strength 0.55
float _Waves 1
blend One OneMinusSourceAlpha
depth test
@vertex
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vTexCoord;
out vec2 vPlace;
out vec3 vSeen;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
void main()
{
    vec4 place = _ObjectToWorld * vec4(aPosition, 1.0);
    gl_Position = _ViewProjection * place;
    vSeen = gl_Position.xyw;
    vPlace = place.xz;
    vTexCoord = aTexCoord0;
}
@fragment
in vec2 vTexCoord;
in vec2 vPlace;
in vec3 vSeen;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform sampler2D _Mirror;
uniform float _Strength;
uniform float _Waves;
uniform float _Time;
void main()
{
    float wave = sin(vPlace.x * 3.1 + vPlace.y * 9.0 - _Time * 1.9) + sin(vPlace.x * 7.3 - vPlace.y * 13.0 + _Time * 2.7) * 0.6;
    wave *= _Waves;
    vec2 at = vec2(vSeen.x, -vSeen.y) / vSeen.z * 0.5 + 0.5 + vec2(wave * 0.0022, wave * 0.004);
    // Trembling water draws lights out towards the eye, and only them: the rest is just blurred.
    float blur = 0.0025 * _Waves;
    vec4 seen = texture(_Mirror, at) * 0.4 + texture(_Mirror, at + vec2(0.0, blur)) * 0.3 + texture(_Mirror, at + vec2(0.0, -blur)) * 0.3;
    vec3 lights = vec3(0.0);
    for (int i = 0; i < 8; i++)
    {
        vec4 above = texture(_Mirror, at + vec2(0.0, (float(i) - 1.5) * 0.009));
        lights += above.rgb * max(above.a - 1.0, 0.0) * 0.42;
    }
    float glint = smoothstep(1.25, 1.6, wave) * 0.12;
    float cover = texture(_MainTex, vTexCoord).a * _Strength;
    // Where nothing is mirrored the painted water stays.
    fColor = vec4(min(seen.rgb, 1.0) + lights + glint * vec3(0.7, 0.9, 1.0), min(seen.a, 1.0) * 0.8) * cover;
}
