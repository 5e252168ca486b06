using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Sets a parameter of its state machine to the progress towards the next eruption, from 0 to 1.</summary>
public sealed class HotspotSpellView : SpellView
{
    private static readonly int StateProgress = StateNames.Hash("StateProgress");

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.Tick)
            Animator?.SetFloat(StateProgress, 1);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        var period = spell.Settings!.DurationSettings!.TickTimerPeriod;
        Animator?.SetFloat(StateProgress, (float)(NFloat.One - spell.TimeUntilNextTick / period));
    }
}
