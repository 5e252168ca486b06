using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows the ghost while it flies from one body to the next, and plays the sounds at these bodies.</summary>
public sealed class PossessionSpellView : SpellView<PossessionSpell>
{
    [Authored(Required = true)] private PossessionSpiritView spirit = null!;

    private Creep? lastPossesedCreep;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        switch (viewEvent.Type)
        {
            case ViewEventType.UnitDied:
                PostOn(viewEvent.Data as Creep, "NECROMANCY_17_UNIT_DIED");
                break;
            case ViewEventType.ProjectileFired when lastPossesedCreep != null:
                AudioSystem.PostEvent("NECROMANCY_17_TRAVEL", spirit.SceneObject);
                break;
            case ViewEventType.ProjectileArrived:
                lastPossesedCreep = ((Projectile)viewEvent.Data!).TargetCreep;
                PostOn(lastPossesedCreep, "NECROMANCY_17_EFFECT");
                break;
        }
    }

    public override void Deactivate()
    {
        SyncPosition();
        spirit.Visible = false;
        base.Deactivate();
        PostOn(lastPossesedCreep, "NECROMANCY_17_END");
    }

    protected override void OnDataChanged()
    {
        base.OnDataChanged();
        spirit.Spell = spell;
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        lastPossesedCreep = null;
        // The pool has just enabled all renderers, so the ghost is hidden here.
        spirit.ShowParts(false);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        spirit.Visible = spell.HasActiveProjectile;
    }
}
