using System.Runtime.CompilerServices;

namespace Gloamcraft.BattleView;

/// <summary>The dissolve effect of bodies.</summary>
public static class Dissolve
{
    private const string Keyword = "PBR_TRANSPARENT_CUTOUT_ON";

    private static readonly ConditionalWeakTable<Material, Material> Copies = [];

    /// <summary>
    /// Returns a shared copy of the material with holes enabled. Rendering with holes is slower, so intact bodies keep the
    /// original material.
    /// </summary>
    public static Material MaterialFor(Material whole)
    {
        if (Copies.TryGetValue(whole, out var copy) && copy.Alive())
            return copy;
        copy = new Material(whole);
        copy.EnableKeyword(Keyword);
        Copies.AddOrUpdate(whole, copy);
        return copy;
    }

    public static void Apply(Renderer renderer, float cutout, float emission)
    {
        var glow = renderer.SharedMaterial?.GetColor(ShaderParams.EmissionColor) ?? Color.Black;
        renderer.Overrides().SetFloat(ShaderParams.Cutout, cutout);
        renderer.Overrides().SetColor(ShaderParams.EmissionColor, Color.Lerp(Color.Black, glow, emission));
    }
}
