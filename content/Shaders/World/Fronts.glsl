// Who holds how much of each lane: its edges glow in the colour of the left side up to the front, and beyond it in that of the right
// one. The light runs towards the enemy. _Fronts holds of each lane the front's x, how strongly it glows, and the lane's z.
shader "World/Fronts"
tag RenderType Transparent
queue 2890
color _Left #5cb8ff
color _Right #ff5a3c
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
    vec4 front = _Fronts[number / 2];
    float x = aPosition.x * 12.4;
    float z = front.z + (number % 2 == 0 ? -0.94 : 0.94) + aPosition.z * 0.19;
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
    float away = abs(vPlace.x);
    float run = fract(away * 0.7 + _Time * 0.5);
    float light = 0.46 + 0.34 * run * run + 0.6 * exp(-away * 1.6);
    float edge = 1.0 - vPlace.y * vPlace.y;
    float alpha = min(light, 1.0) * edge * vPlace.z;
    fColor = vec4((vPlace.x < 0.0 ? _Left.rgb : _Right.rgb) * alpha, alpha * 0.7);
}
