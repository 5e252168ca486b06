using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Plays a sound only for the first of the units that the pushed one hits.</summary>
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
