// What shines does so beyond its edges. Passes: 0 lays the glow over the picture, 1 keeps what shines, at a quarter of the size,
// 2 halves the picture, 3 doubles it and adds it to the next larger one.
// _Parameter: half the reach of the glow in each step, unused, the brightness from which light shows, and its strength.
shader "PostProcess/FastBloom"
queue 3000
texture _MainTex white
texture _Bloom white
vector _Parameter 0.5 0 1.2 0.75
// How softly the upper and the lower edge are seen.
float _Lens 0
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
uniform float _Lens;
// Four samples between pixels: with a reach of 1 they see sixteen pixels equally.
vec4 around(sampler2D picture, float reach)
{
    vec2 d = reach / vec2(textureSize(picture, 0));
    return (texture(picture, vTexCoord + d) + texture(picture, vTexCoord - d)
        + texture(picture, vTexCoord + vec2(d.x, -d.y)) + texture(picture, vTexCoord + vec2(-d.x, d.y))) * 0.25;
}
#endif
@pass Combine
@vertex
@fragment
// Of each wave its middle, its radius in heights of the screen, and how far it pushes the picture aside.
uniform vec4 _Waves[3];

vec2 throughWaves(vec2 at)
{
    vec2 size = vec2(textureSize(_MainTex, 0)), heights = vec2(size.x / size.y, 1.0);
    vec2 pushed = at;
    for (int i = 0; i < 3 && _Waves[i].w > 0.0; i++)
    {
        // On the ground, a ring is seen flatter than it is wide.
        vec2 away = (at - _Waves[i].xy) * heights * vec2(1.0, 1.4);
        float far = length(away), behind = (far - _Waves[i].z) / (0.03 + 0.2 * _Waves[i].z);
        pushed -= away / (max(far, 0.001) * heights) * (_Waves[i].w * exp(-behind * behind));
    }
    return pushed;
}

// The field is sharp, and what lies far before and behind it is softer, as under a lens: a small world.
vec4 inFocus(vec2 at)
{
    vec4 seen = texture(_MainTex, at);
    float off = _Lens * (smoothstep(0.84, 1.05, at.y) + 1.0 - smoothstep(-0.05, 0.3, at.y));
    if (off < 0.02)
        return seen;
    vec2 reach = off * vec2(0.0022, 0.0039);
    for (int i = 0; i < 12; i++)
        seen += texture(_MainTex, at + reach * sqrt((float(i) + 0.5) / 12.0) * vec2(cos(float(i) * 2.4), sin(float(i) * 2.4)));
    return seen / 13.0;
}

void main()
{
    vec4 seen = inFocus(throughWaves(vTexCoord));
    // The brighter a light is, the more it has of the colours beside its own: fire turns from red to gold, and only its heart white.
    float most = max(max(seen.r, seen.g), max(seen.b, 1.0)), over = most - 1.0;
    vec3 hue = seen.rgb - min(min(seen.r, seen.g), seen.b) * 0.9 * over / most;
    hue /= max(max(hue.r, hue.g), max(hue.b, 1.0));
    vec3 color = 1.0 - (1.0 - hue) * exp(-2.5 * over * hue * hue);
    // What shines takes little of the glow itself, so that flames keep their colours and faces their drawing.
    float own = clamp((seen.a - 1.0) * 1.25 + most - 1.0, 0.0, 1.0);
    color += around(_Bloom, 0.5).rgb * _Parameter.w * (1.0 - 0.8 * color) * (1.0 - 0.85 * own);
    // Dark gradients would show their steps.
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5;
    fColor = vec4(color + grain / 255.0, 1.0);
}
@pass Bright
@vertex
@fragment
void main()
{
    vec4 color = around(_MainTex, 1.0);
    float most = max(max(color.r, color.g), max(color.b, 0.001)), over = max(most - _Parameter.z, 0.0);
    // Lamps and flames say by their alpha that they shine. Effects lie over each other until they are brighter than white.
    fColor = vec4(color.rgb / most * (0.9 * over / (1.0 + over) + max(color.a - 1.0, 0.0) * min(most, 1.0)), 1.0);
}
@pass Smaller
@vertex
@fragment
void main() { fColor = vec4(around(_MainTex, 1.0).rgb, 1.0); }
@pass Larger
blend One One
@vertex
@fragment
void main() { fColor = vec4(around(_MainTex, 2.0 * _Parameter.x).rgb * 0.85, 1.0); }
