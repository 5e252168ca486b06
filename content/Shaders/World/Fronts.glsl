// Who holds how much of each lane: a strip along its middle is in the colour of the left side up to the front, and beyond it in that
// of the right one. Its arrowheads run towards the enemy. _Fronts holds of each lane the front's x, how strongly it glows, and the lane's z;
// _Widths holds half the strip's width on the left and on the right of the front.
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
uniform vec4 _Widths[3];
out vec3 vSize;
void main()
{
    int number = int(aPosition.y + 0.5);
    vec4 front = _Fronts[number];
    float x = aPosition.x * 12.4;
    float aside = aPosition.z * 0.84;
    vPlace = vec3(x - front.x, aside, front.y);
    vSize = vec3(_Widths[number].xy, 0.0);
    gl_Position = _ViewProjection * vec4(x, 0.004, front.z + aside, 1.0);
}
@fragment
in vec3 vPlace;
in vec3 vSize;
out vec4 fColor;
uniform vec4 _Left;
uniform vec4 _Right;
uniform float _Time;
void main()
{
    float away = abs(vPlace.x), aside = abs(vPlace.y);
    float width = mix(vSize.x, vSize.y, smoothstep(-0.2, 0.2, vPlace.x));
    float run = fract(away * 0.9 - aside * 1.9 + _Time * 0.5);
    float light = 0.55 + 0.45 * clamp((run - 0.6) * 12.0, 0.0, 1.0) + 0.5 / (1.0 + 4.0 * away * away);
    // A dark rim keeps it apart from sand of its own colour.
    float rim = (width - aside) * 32.0;
    float lit = clamp(rim - 1.1, 0.0, 1.0), shape = clamp(rim, 0.0, 1.0) * vPlace.z;
    vec4 line = vec4((vPlace.x < 0.0 ? _Left.rgb : _Right.rgb) * min(light, 1.0), 0.9);
    fColor = mix(vec4(0.05, 0.02, 0.08, 0.5), line, lit) * shape;
}
