using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Dissolves its target while the spell lasts, and brings it back afterwards.</summary>
public sealed class InvisibilitySpellView : SpellView
{
    /// <summary>How much of the unit is gone, over the seconds of the spell and over those after it.</summary>
    [Authored] private AnimationCurve disappearOriginalCurve, returnOriginalCreep;

    private MinionView? minionView;
    private Creep? minion;

    /// <summary>The view may have gone on to another unit.</summary>
    private MinionView? Hidden =>
        minionView.Alive() && minionView.Data == minion && minion is { IsActive: true } ? minionView : null;

    public override void Dispose()
    {
        // The last frame may have come before the curve's end.
        Hidden?.ResetCutout();
        (minionView, minion) = (null, null);
        base.Dispose();
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        (minionView, minion) = (TargetView as MinionView, spell.SingleTarget);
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
