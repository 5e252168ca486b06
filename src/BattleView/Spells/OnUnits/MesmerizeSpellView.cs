namespace Gloamcraft.BattleView;

/// <summary>Shows a trail from the caster's wizard to the unit that follows it.</summary>
public sealed class MesmerizeSpellView : SpellView
{
    [Authored(Required = true)]
    private Transform wizardAnchor = null!, targetAnchor = null!, trailAnchor = null!, wizardTrail = null!;
    [Authored(Required = true)] private Renderer minionTrail1 = null!, minionTrail2 = null!;
    [Authored] private AnimationCurve minionTrailAnimationCurve = new();

    /// <summary>The length of the wizard's trail at scale 1.</summary>
    [Authored] private float wizardTrailDivider = 2.1f;

    /// <summary>Below this distance to the wizard, the unit's trails become shorter.</summary>
    [Authored] private float minDistanceMinionTrail = 3;
    [Authored] private float wizardVFXTime = 0.5f;

    private Vector3 builtTrailScale;
    private float trailFadeModifier;

    protected override void EngineAwake()
    {
        base.EngineAwake();
        builtTrailScale = wizardTrail.LocalScale;
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (spell.SingleTarget is not { } target)
            return;
        var distance = Vector3.Distance(target.Position.ToWorldPosition(0), spell.MyWizardPosition.ToWorldPosition(0));
        wizardTrail.LocalScale = builtTrailScale with { x = distance } / wizardTrailDivider;
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        if (spell.SingleTarget is not { } target)
            return;
        var wizard = spell.MyWizardPosition.ToWorldPosition(0);
        var unit = target.Position.ToWorldPosition(0);
        wizardAnchor.Position = wizard;
        targetAnchor.Position = trailAnchor.Position = unit;
        wizardAnchor.Right = targetAnchor.Right = trailAnchor.Right = (unit - wizard).Normalized;
        if ((float)spell.TimeSinceInitialization > wizardVFXTime)
            SetTrailScale(dT, unit - wizard);
    }

    private void SetTrailScale(float dT, Vector3 way)
    {
        trailFadeModifier = MathF.Min(Scalar.Clamp01(trailFadeModifier + dT), way.Length / minDistanceMinionTrail);
        var reach = minionTrailAnimationCurve.Evaluate(trailFadeModifier);
        minionTrail1.SetFadeReach(reach);
        minionTrail2.SetFadeReach(reach);
    }
}
