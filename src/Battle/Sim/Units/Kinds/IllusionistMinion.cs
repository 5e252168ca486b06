/*
 * Turns itself into an illusion on its first act if its spell was cast in another lane, and
 * otherwise takes the units of that spell with it when it is deactivated.
 */
namespace Gloamcraft.Battle;

/// <summary>Appears with harmless illusions in the other lanes. They disappear when it dies.</summary>
public partial class IllusionistMinion : Minion
{
    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        IsIllusion = ParentSpell is { } spell && spell.CastPosition.Lane != Lane;
        if (!IsIllusion)
            return;
        AttackDamage = NFloat.Zero;
        MaxHealth = NFloat.One;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        // An illusion stops here, so its death does not kill the real unit or the other illusions.
        if (IsIllusion || ParentSpell is not { } spell)
            return;
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            if (creeps[i].ParentSpell == spell)
                creeps[i].Kill(this);
        }
    }
}
