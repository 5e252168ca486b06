using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows blood on each unit that the target of the spell hits.</summary>
public sealed class VampirismSpellView : SpellView
{
    [Authored(Required = true)] private Transform DrainContainer = null!, DrainStart = null!;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.Type == ViewEventType.DamageUnit && ViewOf(viewEvent.Data as Creep) is { } victim)
        {
            DrainContainer.Forward = (victim.BodyCenterPosition - Transform.Position) with { y = 0 };
            DrainStart.Position = victim.BodyCenterPosition;
            AudioSystem.PostEvent("NECROMANCY_01_DRAIN", victim.SceneObject);
        }

        base.OnViewEvent(viewEvent);
    }
}
