using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

// Effects on the unit's own material: the flash after a hit, and dissolving by spells.
public partial class MinionView
{
    private const float HiddenFrom = 0.99f, PaleSeconds = 0.12f;

    private static readonly Color Fallen = Color.Parse("#6A5C8C");

    private SkinnedRenderer? replacementRenderer;
    private float? pulseTime;

    public event Action? OnMeshAndMaterialChange;

    public Material? ReplacementMaterial { get; private set; }

    public Renderer? ActiveMeshRenderer => replacementRenderer.OrNull() ?? MeshRenderer;

    /// <summary>Replaces the unit's own mesh with that of an effect. Null restores the original.</summary>
    public void SetReplacementRenderer(SkinnedRenderer? renderer, Material? material)
    {
        var differs = renderer != replacementRenderer;
        replacementRenderer = renderer;
        ReplacementMaterial = material;
        if (differs)
            OnMeshAndMaterialChange?.Invoke();
    }

    /// <param name="cutout">0 means fully visible, 1 means invisible.</param>
    /// <param name="emission">The share of its glow that a dissolving unit keeps.</param>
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
            ReactToHit(change, source);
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

    /// <summary>Makes a dead unit pale, so that it is not mistaken for a living one.</summary>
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
