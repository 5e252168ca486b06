namespace Gloamcraft.Battle;

/// <summary>The damage or healing of a spell: a fixed amount and a share of the target's maximum health.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class SettingsDamage
{
    public float absoluteDamage;
    public float percentDamage;
    public SpellTiming Timing;
    public DamageOrHeal damageOrHeal;
    public DamageSourcePosition damageSourcePosition;

    public DamageOrHeal DamageOrHeal => damageOrHeal;
    public DamageSourcePosition DamageSourcePosition => damageSourcePosition;
    public bool IsHealingSpell => damageOrHeal is DamageOrHeal.Heal or DamageOrHeal.DamageEnemyHealFriend;

    public NFloat AbsoluteDamage
    {
        get => absoluteDamage;
        set => absoluteDamage = (float)value;
    }

    public NFloat PercentDamage
    {
        get => percentDamage;
        set => percentDamage = (float)value;
    }
}
