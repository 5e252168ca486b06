using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Of all the units that the pushed one runs into, only the first is heard.</summary>
public sealed class RepelSpellView : SpellView
{
    private bool isFirstHit;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type != ViewEventType.ProjectileHit || !isFirstHit)
            return;
        isFirstHit = false;
        PostOn(viewEvent.Data as Creep, "DIVINE_03_EFFECT");
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        isFirstHit = true;
    }
}
