using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The cloud pulses at each tick of its spell.</summary>
public sealed class AshCloudSpellView : SpellView
{
    private const string Pulse = "Pulse";

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.Tick)
            Animator?.SetTrigger(Pulse);
    }
}
