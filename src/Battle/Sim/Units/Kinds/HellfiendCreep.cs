/*
 * Casts a fire spell on the enemy with the least health when its special action runs, and
 * WouldAffect names the same unit through the same lookup.
 */
namespace Gloamcraft.Battle;

/// <summary>On arrival it sets the weakest enemy in its lane on fire.</summary>
public partial class HellfiendCreep : Minion
{
    public override bool WouldAffect(Creep creep, CreepOwner owner, Lane lane) =>
        MagicDamage > NFloat.Zero && creep == WeakestEnemy(owner, lane);

    protected override void OnSpecialAction()
    {
        if (MagicDamage <= NFloat.Zero)
            return;
        var flame = WeakestEnemy(Owner, Lane)?.PutASpellOnMe(SpellType.Chaos_06_FireTouch, LevelInfo.NoUpgrades, Owner, this);
        // The spell is cast without upgrades, so its damage is set here from this unit's own stat.
        if (flame is FireTouchSpell fire)
            fire.Damage = MagicDamage;
    }

    private static Creep? WeakestEnemy(CreepOwner owner, Lane? lane) =>
        lane?.GetCreeps(CreepOwnerUtil.GetOpposite(owner)) is { } enemies ? GetCreepsUtil.MinHealth(enemies) : null;
}
