namespace Gloamcraft.Framework;

/// <summary>
/// The light of flames, flashes and spells on ground, scenery and figures. Effects near each other count as one, and the
/// strongest shine. Poor devices do without.
/// </summary>
public sealed class SpellLights : SceneBehaviourProxy
{
    /// <summary>As many as the shaders have room for.</summary>
    private const int Most = 6;

    /// <summary>In units of the world: effects closer than this are one light.</summary>
    private const float Near = 1.1f;

    /// <summary>Weaker ones are not seen.</summary>
    private const float Faintest = 0.02f;

    /// <summary>A strong light shines from above its place, or it would only make a spot on the ground.</summary>
    private const float LowestHeight = 0.4f, HeightForStrength = 0.3f;

    /// <summary>Beyond this strength a light reaches no further.</summary>
    private const float MostStrength = 5;

    /// <summary>The share of white that the light of effects loses.</summary>
    private const float Paleness = 0.6f;

    private static readonly int PlacesId = ShaderProperty.Id("_SpellPlaces"), ColorsId = ShaderProperty.Id("_SpellColors");

    /// <summary>Of a light that has all its strength.</summary>
    [Authored] private float brightness = 1.5f, reach = 3.4f;

    private readonly Vector4[] places = new Vector4[Most], colors = new Vector4[Most];
    private readonly List<EffectLight> found = [];

    protected override void EngineLateUpdate()
    {
        if (LightingManager.MaxLights < 1)
            return;
        found.Clear();
        foreach (var system in ParticleSystem.Shining)
        {
            if (system.Shine() is { Strength: > Faintest } light)
                Gather(light);
        }

        found.Sort(static (a, b) => b.Strength.CompareTo(a.Strength));
        for (var i = 0; i < Most; i++)
            (places[i], colors[i]) = i < found.Count ? Publish(found[i]) : default;
        Shader.SetGlobalVectors(PlacesId, places);
        Shader.SetGlobalVectors(ColorsId, colors);
        SpellGlow.Publish(places, colors, Math.Min(found.Count, Most));
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Shader.SetGlobalVectors(ColorsId, new Vector4[Most]);
        SpellGlow.Publish([], [], 0);
    }

    private void Gather(in EffectLight light)
    {
        for (var i = 0; i < found.Count; i++)
        {
            var known = found[i];
            var between = known.Place - light.Place;
            between.x = MathF.Max(MathF.Abs(between.x) - known.HalfLength - light.HalfLength, 0);
            if (between.Length > Near)
                continue;
            known.Add(light);
            found[i] = known;
            return;
        }

        found.Add(light);
    }

    /// <summary>Twice the flames are not twice as bright, but reach further. The colour's alpha is half the length.</summary>
    private (Vector4 Place, Vector4 Color) Publish(in EffectLight light)
    {
        var strength = 1 - MathF.Exp(-light.Strength);
        var far = reach * (0.45f + 0.55f * strength + 0.12f * MathF.Min(light.Strength, MostStrength));
        var (place, color) = (light.Place, light.Color);
        // Pictures of fire are half white, but its light is not.
        color -= Color.White * (MathF.Min(color.r, MathF.Min(color.g, color.b)) * Paleness);
        var height = MathF.Max(place.y, LowestHeight) + HeightForStrength * MathF.Min(light.Strength, MostStrength);
        return (new Vector4(place.x, height, place.z, 1 / far),
            (color * (brightness * strength)).WithAlpha(light.HalfLength));
    }
}
