namespace Gloamcraft.Battle;

/// <summary>An object with attributes that active spells change in every tick.</summary>
[ShouldBeSerialized]
public partial class UnitWithStats : PhysicalBattleObject
{
    [Streamed] protected Stat attackDamage = new();
    [Streamed] protected Stat maxHealth = new();
    [Streamed] protected Stat walkSpeed = new();
    [Streamed] protected Stat attackRange = new();
    [Streamed] protected Stat attackSpeed = new();
    [Streamed] protected Stat threatFactor = new();
    [Streamed] protected Stat spellReduction = new();

    /// <summary>The spells that were applied in this tick, in the order of their application.</summary>
    public readonly List<Spell> ActiveSpells = new();

    public readonly HashSet<SpellType> ActiveSpellTypes = new();
    private bool spellsApplied;
    private HashSet<Spell>? spellsAppliedDuringHistory;

    public NFloat AttackDamage
    {
        get => attackDamage.Value;
        set => attackDamage.BaseValue = value;
    }

    public NFloat BaseAttackDamage => attackDamage.BaseValue;

    public NFloat MaxHealth
    {
        get => maxHealth.Value;
        set => maxHealth.BaseValue = value;
    }

    public NFloat WalkSpeed
    {
        get => walkSpeed.Value;
        set => walkSpeed.BaseValue = value;
    }

    public NFloat AttackRange
    {
        get => attackRange.Value;
        set => attackRange.BaseValue = value;
    }

    public NFloat AttackSpeed
    {
        get => attackSpeed.Value;
        set => attackSpeed.BaseValue = value;
    }

    public NFloat ThreatFactor
    {
        get => threatFactor.Value;
        set => threatFactor.BaseValue = value;
    }

    public NFloat HealthScale => maxHealth.Value / maxHealth.BaseValue;

    public void ModifyAttackDamage(StatModifier modifier) => attackDamage.ApplyModifier(modifier);

    public void ModifyMaxHealth(StatModifier modifier) => maxHealth.ApplyModifier(modifier);

    public void ModifyWalkSpeed(StatModifier modifier) => walkSpeed.ApplyModifier(modifier);

    public void ModifyAttackRange(StatModifier modifier) => attackRange.ApplyModifier(modifier);

    public void ModifyAttackSpeed(StatModifier modifier) => attackSpeed.ApplyModifier(modifier);

    public void ModifyThreatFactor(StatModifier modifier) => threatFactor.ApplyModifier(modifier);

    public void ModifySpellReduction(StatModifier modifier) => spellReduction.ApplyModifier(modifier);

    public override void ResetModifiers()
    {
        base.ResetModifiers();
        attackDamage.ResetModifier();
        maxHealth.ResetModifier();
        walkSpeed.ResetModifier();
        attackRange.ResetModifier();
        attackSpeed.ResetModifier();
        threatFactor.ResetModifier();
        spellReduction.ResetModifier();
        if (!spellsApplied)
            return;
        ActiveSpells.Clear();
        ActiveSpellTypes.Clear();
        spellsApplied = false;
    }
}
