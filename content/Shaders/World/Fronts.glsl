// Who holds how much of each lane: a strip along its middle is in the colour of the left side up to the front, and beyond it in that
// of the right one. Its arrowheads run towards the enemy. _Fronts holds of each lane the front's x, how strongly it glows, and the lane's z.
shader "World/Fronts"
tag RenderType Transparent
queue 2890
color _Left #5cb8ff
color _Right #ff3c44
blend One OneMinusSourceAlpha
depth test
cull off
@vertex
in vec3 aPosition;
out vec3 vPlace;
uniform mat4 _ViewProjection;
uniform vec4 _Fronts[3];
void main()
{
    int number = int(aPosition.y + 0.5);
    vec4 front = _Fronts[number];
    float x = aPosition.x * 12.4;
    float z = front.z + aPosition.z * 0.32;
    vPlace = vec3(x - front.x, aPosition.z * 2.0, front.y);
    gl_Position = _ViewProjection * vec4(x, 0.004, z, 1.0);
}
@fragment
in vec3 vPlace;
out vec4 fColor;
uniform vec4 _Left;
uniform vec4 _Right;
uniform float _Time;
void main()
{
    float away = abs(vPlace.x), across = abs(vPlace.y);
    float run = fract(away * 0.9 - across * 0.3 + _Time * 0.5);
    float light = 0.55 + 0.45 * clamp((run - 0.6) * 12.0, 0.0, 1.0) + 0.5 / (1.0 + 4.0 * away * away);
    // A dark rim keeps it apart from sand of its own colour.
    float lit = clamp(4.6 - across * 6.0, 0.0, 1.0), shape = clamp(5.0 - across * 5.0, 0.0, 1.0) * vPlace.z;
    vec4 line = vec4((vPlace.x < 0.0 ? _Left.rgb : _Right.rgb) * min(light, 1.0), 0.9);
    fColor = mix(vec4(0.05, 0.02, 0.08, 0.5), line, lit) * shape;
}
