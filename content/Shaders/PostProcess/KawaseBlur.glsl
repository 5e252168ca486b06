// One pass of a blur: the four neighbours at the distance in _TexelOffset.z.
shader "PostProcess/KawaseBlur"
queue 3000
texture _MainTex white
vector _TexelOffset 0 0 0 0
depth off
cull off
@vertex
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vTexCoord;
void main() { vTexCoord = aTexCoord0; gl_Position = vec4(aPosition, 1.0); }
@fragment
in vec2 vTexCoord;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _TexelOffset;
void main()
{
    vec2 reach = _TexelOffset.xy * (_TexelOffset.z + 0.5);
    fColor = (texture(_MainTex, vTexCoord + reach) + texture(_MainTex, vTexCoord - reach)
        + texture(_MainTex, vTexCoord + vec2(reach.x, -reach.y)) + texture(_MainTex, vTexCoord + vec2(-reach.x, reach.y))) * 0.25;
}
