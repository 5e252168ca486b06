using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

// What is laid over the unit's material: the flash of a hit, and the dissolving that spells ask for.
public partial class MinionView
{
    private const float HiddenFrom = 0.99f, PaleSeconds = 0.12f;

    private static readonly Color Fallen = Color.Parse("#6A5C8C");

    private SkinnedRenderer? replacementRenderer;
    private float? pulseTime;

    public event Action? OnMeshAndMaterialChange;

    public Material? ReplacementMaterial { get; private set; }

    public Renderer? ActiveMeshRenderer => replacementRenderer.OrNull() ?? MeshRenderer;

    /// <summary>An effect's mesh stands in for the unit's own; null ends that.</summary>
    public void SetReplacementRenderer(SkinnedRenderer? renderer, Material? material)
    {
        var differs = renderer != replacementRenderer;
        (replacementRenderer, ReplacementMaterial) = (renderer, material);
        if (differs)
            OnMeshAndMaterialChange?.Invoke();
    }

    /// <param name="cutout">0 is whole, 1 is gone.</param>
    /// <param name="emission">How much of its glow a dissolving unit keeps.</param>
    public virtual void SetCutout(float cutout, float emission)
    {
        if (MeshRenderer == null)
            return;
        CurrentMaterial = cutout > 0 ? Dissolve.MaterialFor(DefaultMaterial!) : DefaultMaterial;
        ApplyCutout(MeshRenderer, cutout, emission);
        if (replacementRenderer.Alive())
            ApplyCutout(replacementRenderer, cutout, emission);
    }

    public void ResetCutout() => SetCutout(0, 0);

    protected override void OnHealthChange(HealthChangeEvent change)
    {
        base.OnHealthChange(change);
        if (BattleSettings.EnableDamageTakenAnimation && change.HealthChangeSource is Creep source && source != Creep
            && IsHit(change))
        {
            pulseTime = 0;
            TakeBlow(change, source);
        }
    }

    private void ResetLook()
    {
        pulseTime = null;
        ResetCutout();
    }

    private void ApplyCutout(Renderer renderer, float cutout, float emission)
    {
        renderer.EngineEnabled = cutout <= HiddenFrom;
        if (cutout > 0 || emission > 0)
        {
            Dissolve.Apply(renderer, cutout, emission);
            return;
        }

        renderer.Overrides().Clear();
        SideColors.Paint(renderer, IsLeftPlayer);
    }

    /// <summary>Whoever has fallen is a shade: nobody takes him for a fighter while he lies there.</summary>
    private void Pale() => MeshRenderer?.Overrides().SetColor(
        ShaderParams.Color, Color.Lerp(Color.White, Fallen, Scalar.Clamp01(TimeSinceDeath / PaleSeconds)));

    private void UpdatePulse(float dT)
    {
        if ((pulseTime += dT) is not { } time)
            return;
        var t = Scalar.Clamp01(time / BattleSettings.DamageTakenAnimationDuration);
        var color = BattleSettings.DamageTakenColor;
        MeshRenderer?.Overrides().SetColor(ShaderParams.AdditiveColor, color.WithAlpha(color.a * (1 - MathF.Abs(2 * t - 1))));
        if (t >= 1)
            pulseTime = null;
    }
}
