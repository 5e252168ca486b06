namespace Gloamcraft.Battle;

public abstract partial class SpellSettings
{
    public virtual string SpriteName => SpellTypeLookup.ToStringLookup(SpellType);

    public virtual SettingsDamage? PrimaryDamage => primaryDamage;

    public virtual bool CustomTargetCondition(Creep creep, CreepOwner spellOwner, Spell? spell) => true;

    public virtual string? CustomFailMessage(Creep creep, CreepOwner spellOwner, Spell? spell) => null;

    /// <summary>Each card makes its own kind of spell.</summary>
    protected virtual Spell? InstantiateSpell() => new();

    public virtual CardInfo CreateCard(WizardPlayer? wizard) => new(this, wizard);

    public virtual UnitType UnitToSpawn => UnitType.Undefined;

    [Shell]
    protected virtual void OnLevelChanged(LevelInfo level)
    {
    }

    public virtual NVector2 ClampCastPosition(BattleLogicController? battle, CreepOwner caster, NVector2 position) =>
        TargetWholeLane ? new NVector2(NFloat.Zero, position.Lane) : position;

    /// <summary>A new spell of this card, bound to this record.</summary>
    public Spell? CreateSpell()
    {
        var spell = InstantiateSpell();
        if (spell != null) spell.Settings = this;
        return spell;
    }

    /// <summary>A shared spell for questions that need one without a cast.</summary>
    [Shell]
    public Spell? ReuseSpell() => CreateSpell();

    /// <summary>Setting another level rescales the record.</summary>
    [Shell]
    public LevelInfo LevelInfo { get; set; }

    public int Level => LevelInfo.Level;

    [Shell]
    public bool IsSpell => UnitToSpawn == UnitType.Undefined;

    [Shell]
    public string CastingTemplateName => castingTemplate.ToString();

    [Shell]
    public string Title => SpellTypeLookup.TitleKey(SpellType);

    [Shell]
    public string Description => SpellTypeLookup.DescriptionKey(SpellType);

    [Shell]
    public bool ShouldCreepBeIncludedInTargets(Creep creep, CreepOwner caster, Spell? spell) => true;

    [Shell]
    public string? WhatIsWrongWith(Creep? creep, CreepOwner caster, Spell? spell) => null;
}
