// A quest's picture in its brass rim, darker where its words stand. On a mesh of 4 x 5 squares it can crack, and burst into shards.
shader "Quests/Tile"
tag RenderType Transparent
queue 3000
texture _MainTex white
color _Color #ffffff
float _Shade 1
float _Crack 0
float _Burst 0
float _Flash 0
blend One OneMinusSourceAlpha
depth off
cull off
@vertex
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vPlace;
out vec2 vInShard;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform float _Burst;
const vec2 Size = vec2(360.0, 500.0);
const vec2 Shard = vec2(90.0, 100.0);
vec2 luck(vec2 at)
{
    at = floor(at + 0.5);
    return fract(sin(vec2(dot(at, vec2(0.127, 0.311)), dot(at, vec2(0.269, 0.183)))) * 437.5) - 0.5;
}
void main()
{
    // Neighbours move their common corner alike; the outline stays.
    vPlace = aPosition.xy + luck(aPosition.xy) * Shard * 0.62 * step(abs(aPosition.xy), Size * 0.5 - 1.0);
    vInShard = aTexCoord0;
    vec2 middle = aPosition.xy - (aTexCoord0 - 0.5) * Shard;
    vec2 own = luck(middle);
    float turn = own.x * 5.0 * _Burst;
    vec2 arm = mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * (vPlace - middle) * (1.0 - _Burst * _Burst);
    vec2 flight = (middle * 0.8 + own * 160.0) * _Burst - vec2(0.0, 170.0) * _Burst * _Burst;
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(middle + flight + arm, 0.0, 1.0));
}
@fragment
in vec2 vPlace;
in vec2 vInShard;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform float _Shade;
uniform float _Crack;
uniform float _Flash;
const vec2 Size = vec2(360.0, 500.0);
const vec3 Night = vec3(0.082, 0.047, 0.169);
const vec3 Light = vec3(1.0, 0.93, 0.7);
void main()
{
    vec2 uv = vPlace / Size + 0.5;
    vec3 color = mix(texture(_MainTex, uv).rgb, vec3(0.16, 0.1, 0.27), (1.0 - smoothstep(0.36, 0.52, uv.y)) * _Shade);
    float inside = 22.0 - length(max(abs(vPlace) - Size * 0.5 + 22.0, 0.0));
    color = mix(Night, color, smoothstep(7.5, 10.0, inside));
    color = mix(mix(vec3(0.62, 0.44, 0.2), vec3(0.95, 0.83, 0.54), uv.y), color, smoothstep(6.5, 7.5, inside));
    color = mix(Night, color, smoothstep(2.5, 3.5, inside));
    vec2 edge = min(vInShard, 1.0 - vInShard);
    float reach = clamp(_Crack * 3.0 - length(vPlace) / 160.0, 0.0, 1.0);
    color = mix(color, Light, max(_Flash, reach * (1.04 - smoothstep(0.01, 0.06, min(edge.x, edge.y)))));
    fColor = vec4(color, 1.0) * _Color.a * smoothstep(0.0, 1.0, inside);
}
