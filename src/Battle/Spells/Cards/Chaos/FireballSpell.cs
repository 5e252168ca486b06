/*
 * Launches a projectile from the wizard on the first act and does the rest when it arrives:
 * primary damage to the single target, Ignite on the other creeps within SpellRadius of the
 * impact, then deactivation.
 */
namespace Gloamcraft.Battle;

/// <summary>Hits one creep and sets all creeps around it on fire.</summary>
public partial class FireballSpell : Spell<FireballSpellSettings>
{
    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        CreateProjectileFromWizard(null);
    }

    public override void OnProjectileArrived(SpellProjectile projectile)
    {
        base.OnProjectileArrived(projectile);
        var target = SingleTarget;
        if (target != null)
            DealPrimaryDamage(target);
        var around = controller!.FindCreepsInLane(projectile.Position, SpellRadius, AffectedMask, null, TargetRule);
        for (var i = 0; i < around.Count; i++)
        {
            // The target has already taken the direct hit. Without a target, every creep found is
            // ignited.
            if (around[i] != target)
                IgniteSpell.Ignite(this, around[i]);
        }

        Deactivate();
    }
}

public partial class FireballSpellSettings : SpellSettings<FireballSpell>;
