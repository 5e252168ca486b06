namespace Gloamcraft.Framework;

/// <summary>
/// Collects the light that flames, flashes and spells cast on the ground, the scenery and figures. Effects that are close to each
/// other are combined, and only the strongest are used. It is disabled on slow devices.
/// </summary>
public sealed class SpellLights : SceneBehaviourProxy
{
    /// <summary>The maximum number of lights in the shaders.</summary>
    private const int MaxLights = 6;

    /// <summary>Effects that are closer to each other than this distance in world units are combined.</summary>
    private const float CombineDistance = 1.1f;

    /// <summary>Weaker lights are ignored, because they aren't visible.</summary>
    private const float MinStrength = 0.02f;

    /// <summary>A strong light is placed above its effect. Otherwise it would only light a small spot on the ground.</summary>
    private const float LowestHeight = 0.4f, HeightForStrength = 0.3f;

    /// <summary>Above this strength, the range of a light doesn't increase.</summary>
    private const float MaxStrength = 5;

    /// <summary>The fraction of white that is removed from the colour of an effect.</summary>
    private const float WhiteReduction = 0.6f;

    private static readonly int PlacesId = ShaderProperty.Id("_SpellPlaces"), ColorsId = ShaderProperty.Id("_SpellColors");

    /// <summary>The values for a light with full strength.</summary>
    [Authored] private float brightness = 1.5f, reach = 3.4f;

    private readonly Vector4[] places = new Vector4[MaxLights], colors = new Vector4[MaxLights];
    private readonly List<EffectLight> found = [];

    protected override void EngineLateUpdate()
    {
        if (LightingManager.MaxLights < 1)
            return;
        found.Clear();
        foreach (var system in ParticleSystem.Shining)
        {
            if (system.Shine() is { Strength: > MinStrength } light)
                Gather(light);
        }

        found.Sort(static (a, b) => b.Strength.CompareTo(a.Strength));
        for (var i = 0; i < MaxLights; i++)
            (places[i], colors[i]) = i < found.Count ? Publish(found[i]) : default;
        Shader.SetGlobalVectors(PlacesId, places);
        Shader.SetGlobalVectors(ColorsId, colors);
        SpellGlow.Publish(places, colors, Math.Min(found.Count, MaxLights));
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Shader.SetGlobalVectors(ColorsId, new Vector4[MaxLights]);
        SpellGlow.Publish([], [], 0);
    }

    private void Gather(in EffectLight light)
    {
        for (var i = 0; i < found.Count; i++)
        {
            var known = found[i];
            var between = known.Place - light.Place;
            between.x = MathF.Max(MathF.Abs(between.x) - known.HalfLength - light.HalfLength, 0);
            if (between.Length > CombineDistance)
                continue;
            known.Add(light);
            found[i] = known;
            return;
        }

        found.Add(light);
    }

    /// <summary>
    /// Returns the shader parameters of a light. A stronger light has a larger range, but its brightness is limited. The alpha of
    /// the colour contains half the length of the light.
    /// </summary>
    private (Vector4 Place, Vector4 Color) Publish(in EffectLight light)
    {
        var strength = 1 - MathF.Exp(-light.Strength);
        var far = reach * (0.45f + 0.55f * strength + 0.12f * MathF.Min(light.Strength, MaxStrength));
        var place = light.Place;
        var color = light.Color;
        // Textures of fire contain much white, but the light of fire doesn't.
        color -= Color.White * (MathF.Min(color.r, MathF.Min(color.g, color.b)) * WhiteReduction);
        var height = MathF.Max(place.y, LowestHeight) + HeightForStrength * MathF.Min(light.Strength, MaxStrength);
        return (new Vector4(place.x, height, place.z, 1 / far),
            (color * (brightness * strength)).WithAlpha(light.HalfLength));
    }
}
