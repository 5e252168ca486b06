// A ring of _CircleRadius on a quad of any size, with a rim that is always equally wide.
shader "World/Range"
tag RenderType Transparent
queue 2960
color _Color #ffffff
float _CircleRadius 1
blend One OneMinusSourceAlpha
depth test
@vertex
in vec3 aPosition;
out vec2 vPlace;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform float _CircleRadius;
void main()
{
    vPlace = aPosition.xy * 2.0 * (_CircleRadius + 0.1);
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(vPlace, 0.0, 1.0));
}
@fragment
in vec2 vPlace;
out vec4 fColor;
uniform vec4 _Color;
uniform float _CircleRadius;
void main() { fColor = vec4(_Color.rgb, 1.0) * _Color.a * (1.0 - smoothstep(0.02, 0.06, abs(length(vPlace) - _CircleRadius))); }
