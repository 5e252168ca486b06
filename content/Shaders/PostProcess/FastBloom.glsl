// Bright places shine. Passes: 0 puts the glow over the picture, 1 keeps what is bright, 2 to 5 blur: down and across twice.
shader "PostProcess/FastBloom"
queue 3000
texture _MainTex white
texture _Bloom white
vector _Parameter 0.5 0 0.25 0.75
depth off
cull off
@both
#ifdef VERTEX
#include "Shaders/PostProcess/FullScreen"
#else
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform sampler2D _Bloom;
uniform vec4 _Parameter;
vec4 blurred(vec2 step)
{
    vec2 reach = step * _Parameter.x * 2.0 / vec2(textureSize(_MainTex, 0));
    return texture(_MainTex, vTexCoord) * 0.28 + (texture(_MainTex, vTexCoord + reach) + texture(_MainTex, vTexCoord - reach)) * 0.22
        + (texture(_MainTex, vTexCoord + reach * 2.2) + texture(_MainTex, vTexCoord - reach * 2.2)) * 0.14;
}
#endif
@pass Combine
@vertex
@fragment
void main() { fColor = texture(_MainTex, vTexCoord) + vec4(texture(_Bloom, vTexCoord).rgb, 0.0); }
@pass Bright
@vertex
@fragment
void main() { fColor = vec4(max(texture(_MainTex, vTexCoord).rgb - vec3(_Parameter.z), vec3(0.0)) * _Parameter.w, 1.0); }
@pass Down
@vertex
@fragment
void main() { fColor = blurred(vec2(0.0, 1.0)); }
@pass Across
@vertex
@fragment
void main() { fColor = blurred(vec2(1.0, 0.0)); }
@pass DownAgain
@vertex
@fragment
void main() { fColor = blurred(vec2(0.0, 1.0)); }
@pass AcrossAgain
@vertex
@fragment
void main() { fColor = blurred(vec2(1.0, 0.0)); }
