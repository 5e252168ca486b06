// What is seen in water: the moon and stars, and with MIRROR the scene that stands beyond it, upside down.
// The picture says where there is any.
shader "World/Water"
tag RenderType Transparent
queue 2600
texture _MainTex white
texture _Mirror white
// How much of the scene is seen, and how much of what shines in it.
float _Strength 0.42
float _Shine 2
// Where the moon's light is seen in x and z, how far it reaches, and how brightly the stars shine around it. Without a size there is no sky.
vector _Moon 0 0 0 0
feature MIRROR
blend One OneMinusSourceAlpha
depth test
@vertex
in vec3 aPosition;
in vec2 aTexCoord0;
out vec2 vTexCoord;
out vec2 vPlace;
out vec3 vSeen;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;
void main()
{
    vec4 place = _ObjectToWorld * vec4(aPosition, 1.0);
    gl_Position = _ViewProjection * place;
    vSeen = gl_Position.xyw;
    vPlace = place.xz;
    vTexCoord = aTexCoord0;
}
@fragment
in vec2 vTexCoord;
in vec2 vPlace;
in vec3 vSeen;
out vec4 fColor;
uniform sampler2D _MainTex;
uniform vec4 _Moon;
uniform float _Time;
// Circles on the ground are seen this much flatter.
const vec2 FLAT = vec2(1.0, 0.74);

#ifdef MIRROR
uniform sampler2D _Mirror;
uniform float _Strength;
uniform float _Shine;

// Waves are long and low, seen from the bank: how steeply they lean to the side, and towards the eye.
vec2 slope(vec2 p)
{
    p.x += 0.5 * sin(p.y * 2.3 + _Time * 0.4);
    return cos(p.x * 1.9 + p.y * 8.0 - _Time * 1.4) * vec2(0.3, 0.9)
        + cos(p.x * -3.1 + p.y * 17.0 + _Time * 2.1) * vec2(-0.35, 0.8)
        + cos(p.x * 5.7 + p.y * 31.0 - _Time * 2.9) * vec2(0.4, 0.7);
}

vec4 mirrored()
{
    vec2 at = vec2(vSeen.x, -vSeen.y) / vSeen.z * 0.5 + 0.5, lean = slope(vPlace);
    vec4 seen = min(texture(_Mirror, at + lean * vec2(0.0012, 0.003)), 1.0) * _Strength;
    // Lights are seen in every wave that leans the right way, so each one draws a broken path towards the eye.
    vec3 lights = vec3(0.0);
    for (int i = 0; i < 12; i++)
    {
        float reach = float(i) - 3.0;
        vec4 above = texture(_Mirror, at + lean * vec2(0.002, 0.004) * (1.0 + abs(reach)) + vec2(0.0, reach * 0.007));
        lights += above.rgb * above.rgb * (max(above.a - 1.0, 0.0) * (0.24 - 0.018 * float(i)));
    }
    return seen + vec4(lights * (_Shine * 2.0 * smoothstep(-0.9, 1.5, lean.y)), 0.0);
}
#endif

vec2 chanceOf(vec2 square)
{
    return fract(sin(vec2(dot(square, vec2(127.1, 311.7)), dot(square, vec2(269.5, 183.3)))) * 43758.5);
}

// The moon itself is never seen, only its light in single waves: a path towards the eye that widens and breaks up.
float moon()
{
    vec2 away = (vPlace - _Moon.xy) / _Moon.z;
    vec2 place = vPlace * vec2(4.5, 14.0) + vec2(0.35 * sin(vPlace.y * 9.0 + _Time * 0.9), _Time * 0.12), square = floor(place);
    vec2 chance = chanceOf(square);
    vec2 inWave = (place - square - vec2(0.3 + 0.4 * chance.x, 0.5)) * vec2(2.0 + 1.4 * chance.y, 2.2);
    float glint = (1.0 - smoothstep(0.1, 1.0, length(inWave))) * (0.55 + 0.45 * sin(_Time * (0.8 + chance.x) + 40.0 * chance.y));
    away.x /= 0.75 - 0.2 * away.y;
    return (glint + 0.12) * exp(-dot(away, away));
}

// One in each square, somewhere, of any size.
float stars()
{
    vec2 place = vPlace * 2.3 + vec2(0.04 * sin(vPlace.y * 19.0 + _Time * 1.6), 0.0), square = floor(place);
    vec2 chance = chanceOf(square);
    float away = length((place - square - 0.15 - 0.7 * chance) * FLAT);
    return (1.0 - smoothstep(0.0, 0.05 * chance.x + 0.02, away)) * (0.6 + 0.4 * sin(_Time * (1.0 + chance.y) + 40.0 * chance.x));
}

void main()
{
#ifdef MIRROR
    fColor = mirrored();
#else
    fColor = vec4(0.0);
#endif
    if (_Moon.z > 0.0)
        fColor = mix(fColor, vec4(0.95, 0.97, 1.0, 1.0), min(0.6 * moon() + _Moon.w * stars(), 0.9));
    fColor *= texture(_MainTex, vTexCoord).a;
}
