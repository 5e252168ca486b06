namespace Gloamcraft.BattleView;

/// <summary>What spell views do to the renderers of their templates. Materials stay shared: values are laid over them.</summary>
internal static class EffectRendererExtensions
{
    private static readonly int FadeParams = ShaderProperty.Id("_FadeParams");

    /// <summary>The fade that the renderer's material was made with, but shown up to another place along the mesh.</summary>
    public static void SetFadeReach(this Renderer renderer, float reach) =>
        renderer.SetFade(renderer.SharedMaterial!.GetVector(FadeParams) with { z = reach });

    public static void SetFade(this Renderer renderer, Vector4 fade) => renderer.Overrides().SetVector(FadeParams, fade);

    public static void SetAlpha(this Renderer renderer, float alpha) =>
        renderer.Overrides().SetColor(ShaderParams.Color, renderer.SharedMaterial!.Color.WithAlpha(alpha));

    /// <summary>It moves with the other one's bones from now on.</summary>
    public static void TakeBonesOf(this SkinnedRenderer renderer, SkinnedRenderer other) =>
        renderer.Rig = other.Rig ?? other.Transform;
}
