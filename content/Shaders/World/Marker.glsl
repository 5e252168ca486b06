// A shape on the ground with a bright rim, drawn on a square of one unit in x and z. Its rim is equally thick at every size.
// BOX is as long (x) and wide (z) as _Scale says; DISC and CONE reach _CircleRadius, the cone towards +z.
shader "World/Marker"
tag RenderType Transparent
queue 2945
color _Color #ffffff
color _AimColor #f3d38a
vector _Scale 1 1 0 0
float _CircleRadius 0.5
float _AngleCos 0.8
// How thickly it is filled, and how strongly its pattern shows: arrowheads that run along x, or waves from the middle.
float _Fill 0.3
float _Pattern 1
// 1 gives a box a jagged rim.
float _Spikes 0
// How round the corners of a box are.
float _Corner 0.3
// 1 makes a box an oval of magic: its white rim glows to both sides.
float _Soft 0
// A box is a piece of a band when it is open towards -x (x) or +x (y). Nothing of it shows beyond _Ends in the world's x.
vector _Open 0 0 0 0
float _Ends 100
keywords BOX DISC CONE
blend One OneMinusSourceAlpha
depth test
cull off
@vertex
in vec3 aPosition;
out vec2 vPlace;
out vec2 vHalf;
out vec2 vWorld;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
uniform vec4 _Scale;
uniform float _CircleRadius;
void main()
{
#ifdef BOX
    vec2 size = _Scale.xy;
#else
    vec2 size = vec2(2.0 * _CircleRadius);
#endif
    vec4 world = _ObjectToWorld * vec4(aPosition.x * size.x, 0.0, aPosition.z * size.y, 1.0);
    world.y += 0.012;
    size *= vec2(length(_ObjectToWorld[0].xyz), length(_ObjectToWorld[2].xyz));
    vPlace = aPosition.xz * size;
    vHalf = size * 0.5;
    vWorld = vec2(world.x, dot(world.xz, normalize(_ObjectToWorld[0].xz)));
    gl_Position = _ViewProjection * world;
}
@fragment
in vec2 vPlace;
in vec2 vHalf;
in vec2 vWorld;
out vec4 fColor;
uniform vec4 _Color;
uniform vec4 _AimColor;
uniform vec4 _Open;
uniform float _AngleCos;
uniform float _Fill;
uniform float _Pattern;
uniform float _Spikes;
uniform float _Corner;
uniform float _Soft;
uniform float _Ends;
uniform float _Time;

// How far the glow of an oval reaches beyond its rim.
const float GLOW_REACH = 0.3;

float within(float value, float most) { return clamp((most - value) * 55.0 + 0.5, 0.0, 1.0); }

// How far it is to the rim. A long oval is straight in its middle.
float withinOval()
{
    vec2 radius = vec2(min(vHalf.x, 2.2 * vHalf.y), vHalf.y) - GLOW_REACH;
    vec2 place = vec2(max(abs(vPlace.x) - vHalf.x + GLOW_REACH + radius.x, 0.0), vPlace.y) / radius;
    float away = max(length(place), 0.01);
    return away * (1.0 - away) / length(place / radius + 0.0001);
}

vec4 magic(float inside)
{
    // Light runs along the rim.
    float shimmer = 0.85 + 0.15 * sin(vPlace.x * 2.5 + sign(vPlace.y) * _Time * 5.0);
    float halo = 0.9 * (inside > 0.0 ? exp(-inside * 3.0) : exp(inside * 8.0) * smoothstep(-GLOW_REACH, -0.12, inside));
    float cover = max(halo * shimmer, _Fill * step(0.0, inside));
    vec4 rim = vec4(mix(_AimColor.rgb, vec3(1.0), 0.88), 1.0);
    return mix(vec4(_AimColor.rgb * cover, cover * 0.6), rim, smoothstep(0.085, 0.045, abs(inside - 0.05)));
}

void main()
{
#ifdef BOX
    float corner = min(_Corner, vHalf.y);
    vec2 beyond = abs(vPlace) - vHalf + corner;
    beyond.x -= 100.0 * (vPlace.x < 0.0 ? _Open.x : _Open.y);
    float inside = corner - length(max(beyond, 0.0)) - min(max(beyond.x, beyond.y), 0.0);
    if (_Soft > 0.0)
        inside = withinOval();
    inside -= _Spikes * 0.44 * abs(fract((abs(vPlace.x) - abs(vPlace.y)) * 1.15) - 0.5) * 2.0;
    float pattern = within(abs(fract(vWorld.y + abs(vPlace.y) * 0.8 - _Time * 1.2) - 0.5), 0.09) * within(abs(vPlace.y), 0.36) * 0.6;
#else
    float away = length(vPlace);
    float inside = vHalf.x - away;
#ifdef CONE
    inside = min(inside, vPlace.y * sqrt(1.0 - _AngleCos * _AngleCos) - abs(vPlace.x) * _AngleCos);
#endif
    float wave = fract(_Time * 0.8);
    float dashes = within(abs(inside - 0.26), 0.028) * clamp(sin(atan(vPlace.y, vPlace.x) * 12.0 + _Time * 5.0) * 4.0 + 1.0, 0.0, 1.0);
    float pattern = max(within(abs(away - wave * vHalf.x), 0.03) * (1.0 - wave) * 0.7, max(dashes * 0.8, within(away, 0.06)));
#endif
    // A dark line outside the rim keeps it apart from a light ground.
    float shape = within(-inside, -0.005), lit = within(-inside, -0.035), rim = within(inside, 0.13 + 0.05 * _Spikes);
    float cover = min(1.0, max(rim, max(_Fill * (1.0 + 1.6 * exp(-inside * 4.0)), pattern * _Pattern)));
    float white = 0.7 * max(within(abs(inside - 0.08), 0.02 + 0.035 * _Spikes), pattern * _Pattern);
    vec3 color = mix(_AimColor.rgb, vec3(1.0), white) * _Color.rgb;
    vec4 marker = mix(vec4(0.04, 0.02, 0.08, 0.6), vec4(color * cover, cover * mix(0.9, 1.0, rim)), lit);
    if (_Soft > 0.0)
    {
        marker = magic(inside);
        shape = 1.0;
    }
    fColor = marker * (shape * _Color.a * clamp((_Ends - abs(vWorld.x)) * 2.5, 0.0, 1.0));
}
