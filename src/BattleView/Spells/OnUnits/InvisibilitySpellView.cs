using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Makes its target disappear for the duration of the spell and visible again afterwards.</summary>
public sealed class InvisibilitySpellView : SpellView
{
    /// <summary>
    /// Both curves define how much of the unit is hidden: the first over the seconds of the spell, the second over the
    /// seconds after it.
    /// </summary>
    [Authored] private AnimationCurve disappearOriginalCurve, returnOriginalCreep;

    private MinionView? minionView;
    private Creep? minion;

    /// <summary>Null if the view now shows another unit.</summary>
    private MinionView? Hidden =>
        minionView.Alive() && minionView.Data == minion && minion is { IsActive: true } ? minionView : null;

    public override void Dispose()
    {
        // The last frame may have been drawn before the end of the curve, so the value is reset.
        Hidden?.ResetCutout();
        minionView = null;
        minion = null;
        base.Dispose();
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        minionView = TargetView as MinionView;
        minion = spell.SingleTarget;
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        Hidden?.SetCutout(disappearOriginalCurve.Evaluate((float)spell.InterpolatedTimeSinceInitialization(Interpolation)), 0);
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        Hidden?.SetCutout(returnOriginalCreep.Evaluate(TimeSinceDeath), 0);
    }
}
