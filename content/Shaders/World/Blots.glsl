// The dark spots under figures, all at once. _BatchData holds place and size of each in x and z.
shader "World/Blots"
tag RenderType Transparent
queue 2900
color _Color #1a0c3a90
blend One OneMinusSourceAlpha
depth test
cull off
@vertex
in vec3 aPosition;
out vec2 vPlace;
uniform mat4 _ViewProjection;
uniform vec4 _BatchData[50];
void main()
{
    vec4 blot = _BatchData[int(aPosition.y + 0.5)];
    vPlace = aPosition.xz * 2.0;
    vec2 place = blot.xy + aPosition.xz * blot.zw;
    gl_Position = _ViewProjection * vec4(place.x, 0.005, place.y, 1.0);
}
@fragment
in vec2 vPlace;
out vec4 fColor;
uniform vec4 _Color;
void main() { fColor = vec4(_Color.rgb, 1.0) * (_Color.a * (1.0 - smoothstep(0.1, 1.0, dot(vPlace, vPlace)))); }
