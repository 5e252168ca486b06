namespace Gloamcraft.Battle;

/// <summary>On arrival it sets the weakest enemy in its lane on fire.</summary>
public partial class HellfiendCreep : Minion
{
    protected override void OnSpecialAction()
    {
        if (MagicDamage <= NFloat.Zero)
            return;
        var enemies = Lane?.GetCreeps(CreepOwnerUtil.GetOpposite(Owner));
        var target = enemies == null ? null : GetCreepsUtil.MinHealth(enemies);
        if (target?.PutASpellOnMe(SpellType.Chaos_06_FireTouch, LevelInfo.NoUpgrades, Owner, this) is FireTouchSpell fire)
            fire.Damage = MagicDamage;
    }
}
