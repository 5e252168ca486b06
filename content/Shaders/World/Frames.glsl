// One frame of a sheet of pictures, counted from its top left. _SheetParams: columns, rows, frame.
shader "World/Frames"
tag RenderType Transparent
queue 3000
texture _MainTex white
color _Color #ffffff
vector _SheetParams 1 1 0 0
blend One OneMinusSourceAlpha
depth test
@vertex
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vTexCoord;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform vec4 _SheetParams;
void main()
{
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0));
    vec2 cell = vec2(mod(_SheetParams.z, _SheetParams.x), _SheetParams.y - 1.0 - floor(_SheetParams.z / _SheetParams.x));
    vTexCoord = (cell + aTexCoord0) / _SheetParams.xy;
}
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _Color;
void main() { fColor = texture(_MainTex, vTexCoord) * vec4(_Color.rgb * _Color.a, _Color.a); }
