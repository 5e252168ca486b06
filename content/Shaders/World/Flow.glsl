// A shaded picture on a strip, for cracks and beams: it repeats along the strip, flows, and is shown only in part.
// _FadeParams: the picture's alpha is stretched from x to y; z is how far along it is shown, w the length of the soft end
// there. A negative w shows the other part. _Scroll: y moves the picture along, w fades it away.
shader "World/Flow"
tag RenderType Transparent
queue 2970
texture _MainTex white
color _Color #ffffff
vector _FadeParams 0 1 2 0.3
vector _Scroll 0 0 0 0
blend One OneMinusSourceAlpha
depth test
@vertex
#include "Shaders/PlainVertex"
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform vec4 _FadeParams;
uniform vec4 _Scroll;
#include "Shaders/World/Tint"
void main()
{
    vec4 picture = textureLod(_MainTex, vec2(vTexCoord.x, fract(vTexCoord.y + _Scroll.y)), 0.0);
    float kept = smoothstep(_FadeParams.x, _FadeParams.y, picture.a) / max(picture.a, 0.01);
    float shown = clamp((_FadeParams.z - vTexCoord.y) / _FadeParams.w, 0.0, 1.0) * clamp(1.0 - _Scroll.w, 0.0, 1.0);
    fColor = vec4(tinted(picture, _Color.rgb, 1.0), picture.a) * (kept * shown * _Color.a);
}
