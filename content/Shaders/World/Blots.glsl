// What figures stand on, all at once: a round stand for the left side, an eight-pointed star for the right one, a shadow for
// neither. All rims are drawn before all stands, so that a crowd has one rim around it. A stand darkens with its figure's health.
shader "World/Blots"
tag RenderType Transparent
queue 2900
color _Color #1a0c3a90
color _Left #5cb8ff
color _Right #ff5a3c
color _Aimed #fff2b0
blend One OneMinusSourceAlpha
depth test
cull off
@vertex
in vec3 aPosition;
out vec2 vPlace;
out vec4 vColor;
flat out float vSide;
uniform mat4 _ViewProjection;
uniform vec4 _BatchData[50];
uniform vec4 _BatchLooks[50];
uniform vec4 _Color;
uniform vec4 _Left;
uniform vec4 _Right;
uniform vec4 _Aimed;
void main()
{
    int number = int(aPosition.y + 0.5);
    bool isStand = number >= 50;
    int figure = isStand ? number - 50 : number;
    vec4 blot = _BatchData[figure];
    // The side: 1 for the left, -1 for the right. Then the health, and whether a spell is aimed at it.
    vec4 look = _BatchLooks[figure];
    vec3 side = look.x < 0.0 ? _Right.rgb : _Left.rgb;
    float size = isStand ? 0.78 : 0.92 + 0.1 * look.z;
    if (look.x == 0.0)
    {
        vColor = _Color;
        size = isStand ? 1.0 : 0.0;
    }
    else
        vColor = isStand ? vec4(mix(_Color.rgb, side, 0.16 + 0.26 * look.y), 0.74) : vec4(mix(side, _Aimed.rgb, look.z), 0.95);
    vSide = look.x;
    vPlace = aPosition.xz * 2.0;
    vec2 place = blot.xy + aPosition.xz * blot.zw * size;
    gl_Position = _ViewProjection * vec4(place.x, 0.005, place.y, 1.0);
}
@fragment
in vec2 vPlace;
in vec4 vColor;
flat in float vSide;
out vec4 fColor;
void main()
{
    vec2 p = abs(vPlace);
    // Two squares, one on its corner, make the star.
    float away = vSide < 0.0 ? min(max(p.x, p.y), (p.x + p.y) * 0.7071) * 1.4 : length(vPlace);
    float inside = vSide == 0.0 ? 1.0 - smoothstep(0.1, 1.0, away * away) : 1.0 - smoothstep(0.93, 1.0, away);
    fColor = vec4(vColor.rgb, 1.0) * (vColor.a * inside);
}
