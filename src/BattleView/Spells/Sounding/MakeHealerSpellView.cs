using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Plays sounds when the healer's projectiles are fired and when they heal.</summary>
public sealed class MakeHealerSpellView : SpellView
{
    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.HealUnit)
            AudioSystem.PostEvent("DIVINE_22_MINION_HIT");
        else if (viewEvent.Type == ViewEventType.Attack)
            AudioSystem.PostEvent("DIVINE_22_MINION_FIRE");
    }
}
