namespace Gloamcraft.Battle;

/// <summary>Methods that the settings of individual cards override.</summary>
public abstract partial class SpellSettings
{
    /// <summary>The name of the card's picture.</summary>
    public virtual string SpriteName => SpellTypeLookup.ToStringLookup(SpellType);

    public virtual SettingsDamage PrimaryDamage => primaryDamage;

    public virtual bool CustomTargetCondition(Creep creep, CreepOwner spellOwner, Spell? spell) => true;

    public virtual string? CustomFailMessage(Creep creep, CreepOwner spellOwner, Spell? spell) => null;

    /// <summary>The settings of each card create their own type of spell.</summary>
    protected virtual Spell? InstantiateSpell() => new();

    public virtual CardInfo CreateCard(WizardPlayer? wizard) => new(this, wizard);

    public virtual UnitType UnitToSpawn => UnitType.Undefined;

    public virtual RippleSettings? GetRippleSettings() => null;

    public virtual NVector2 ClampCastPosition(BattleLogicController? battle, CreepOwner caster, NVector2 position) =>
        TargetWholeLane ? new NVector2(NFloat.Zero, position.Lane) : position;
}

/// <summary>The settings of a card whose spells have the type <typeparamref name="TSpell"/>.</summary>
public abstract partial class SpellSettings<TSpell> : SpellSettings where TSpell : Spell, new()
{
    protected override Spell? InstantiateSpell() => new TSpell();
}
