namespace Gloamcraft.Battle;

/// <summary>What the record of a card decides for itself.</summary>
public abstract partial class SpellSettings
{
    /// <summary>The card picture.</summary>
    public virtual string SpriteName => SpellTypeLookup.ToStringLookup(SpellType);

    public virtual SettingsDamage PrimaryDamage => primaryDamage;

    public virtual bool CustomTargetCondition(Creep creep, CreepOwner spellOwner, Spell? spell) => true;

    public virtual string? CustomFailMessage(Creep creep, CreepOwner spellOwner, Spell? spell) => null;

    /// <summary>Each card makes its own kind of spell.</summary>
    protected virtual Spell? InstantiateSpell() => new();

    public virtual CardInfo CreateCard(WizardPlayer? wizard) => new(this, wizard);

    public virtual UnitType UnitToSpawn => UnitType.Undefined;

    public virtual RippleSettings? GetRippleSettings() => null;

    public virtual NVector2 ClampCastPosition(BattleLogicController? battle, CreepOwner caster, NVector2 position) =>
        TargetWholeLane ? new NVector2(NFloat.Zero, position.Lane) : position;
}

/// <summary>The record of a card that makes spells of one class.</summary>
public abstract partial class SpellSettings<TSpell> : SpellSettings where TSpell : Spell, new()
{
    protected override Spell? InstantiateSpell() => new TSpell();
}
