namespace Gloamcraft.BattleView;

/// <summary>
/// Renderer methods for spell views. Materials are shared and never modified; values are overridden per renderer.
/// </summary>
internal static class EffectRendererExtensions
{
    private static readonly int FadeParams = ShaderProperty.Id("_FadeParams");

    /// <summary>
    /// Uses the fade parameters of the renderer's material, but changes the position up to which the mesh is visible.
    /// </summary>
    public static void SetFadeReach(this Renderer renderer, float reach) =>
        renderer.SetFade(renderer.SharedMaterial!.GetVector(FadeParams) with { z = reach });

    public static void SetFade(this Renderer renderer, Vector4 fade) => renderer.Overrides().SetVector(FadeParams, fade);

    public static void SetAlpha(this Renderer renderer, float alpha) =>
        renderer.Overrides().SetColor(ShaderParams.Color, renderer.SharedMaterial!.Color.WithAlpha(alpha));

    /// <summary>From now on the renderer is animated by the bones of the other one.</summary>
    public static void TakeBonesOf(this SkinnedRenderer renderer, SkinnedRenderer other) =>
        renderer.Rig = other.Rig ?? other.Transform;
}
