/*
 * Ties a battle object to its spell record. Assigning Settings stores the record, takes the name
 * from its spell type and then calls OnSettingsInitialized. Most other properties forward to the
 * record, so Settings must be assigned before they are read. Masks and cast positions also need
 * the Owner, which this object supplies because the shared record does not hold it.
 */
namespace Gloamcraft.Battle;

/// <summary>A battle object that uses one spell record: a card, a spell or a passive ability.</summary>
public abstract partial class SpellSettingsObject : ViewableBattleObject
{
    private SpellSettings? settings;

    protected SpellSettingsObject() => templatePath = SpellFolder;

    public SpellSettings? Settings
    {
        get => settings;
        set
        {
            // Assigning the same record again does not repeat the initialisation.
            if (value == settings)
                return;
            settings = value;
            name = value == null ? null : SpellTypeLookup.ToStringLookup(value.SpellType);
            // Comes last, so overrides already see the new record and may replace the name. It
            // also runs when the value is null.
            OnSettingsInitialized();
        }
    }

    public SpellType SpellType => settings!.SpellType;
    public CardRarity Rarity => settings!.Rarity;
    public LevelInfo LevelInfo => settings!.LevelInfo;
    public bool IsSingleTarget => settings!.IsSingleTargetSpell;
    public CreepOwnersMask TargetMask => settings!.GetTargetMask(Owner);
    public CreepOwnersMask AffectedMask => settings!.GetAffectedMask(Owner);
    public NFloat PrimaryAbsoluteDamage => settings!.PrimaryDamage.AbsoluteDamage;
    public NFloat PrimaryPercentageDamage => settings!.PrimaryDamage.PercentDamage;
    public string CastingViewTemplatePath => settings!.CastingTemplateName;
    public UnitType UnitToSpawn => settings!.UnitToSpawn;

    public CreepMechanicsSettings? UnitToSpawnSettings =>
        UnitToSpawn == UnitType.Undefined ? null : UnitTypeLookup.Settings(UnitToSpawn);

    public bool IsEnemyBuff(Spell spell) => spell.Owner != Owner && spell.Settings!.IsBuffSpell;

    public NVector2 ClampCastPosition(NVector2 position) => settings!.ClampCastPosition(controller, Owner, position);

    public virtual NFloat StunCreepsOnSpellEndedDuration => settings!.StunDuration;

    public virtual string Title => settings!.Title;

    public virtual string Description => settings!.Description;

    /// <summary>
    /// A spell with a parent shows the parent's sprite, and this repeats up the chain of parents.
    /// </summary>
    public virtual string SpriteName => ParentSpell is { } parent ? parent.SpriteName : settings!.SpriteName;

    protected virtual void OnSettingsInitialized()
    {
    }
}
