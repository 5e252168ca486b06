// Light that comes from points: the lanterns and fires of a place, and the flames and spells of the moment.
library "World/Lamps"
@both
uniform vec4 _LampPlaces[12];
uniform vec4 _LampColors[12];
uniform vec4 _SpellPlaces[6];
uniform vec4 _SpellColors[6];

// "around" is the share that also reaches what looks away. The place's w is 1 / reach.
vec3 lightFrom(vec3 to, float fading, vec3 color, vec3 n, float around)
{
    float away = length(to) + 0.001;
    float near = max(1.0 - away * fading, 0.0);
    return color * (near * near * mix(max(dot(n, to) / away, 0.0), 1.0, around));
}

vec3 lampLight(vec3 p, vec3 n, float around)
{
    vec3 light = vec3(0.0);
    for (int i = 0; i < 12; i++)
        light += lightFrom(_LampPlaces[i].xyz - p, _LampPlaces[i].w, _LampColors[i].rgb, n, around);
    return light;
}

// A spell may shine along a piece of its lane: as far to both sides as its colour's alpha says.
vec3 spellLight(vec3 p, vec3 n, float around)
{
    vec3 light = vec3(0.0);
    for (int i = 0; i < 6; i++)
    {
        // The strongest come first, and nothing follows an empty place.
        if (_SpellPlaces[i].w == 0.0)
            break;
        vec3 to = _SpellPlaces[i].xyz - p;
        to.x -= clamp(to.x, -_SpellColors[i].a, _SpellColors[i].a);
        light += lightFrom(to, _SpellPlaces[i].w, _SpellColors[i].rgb, n, around);
    }
    return light;
}
