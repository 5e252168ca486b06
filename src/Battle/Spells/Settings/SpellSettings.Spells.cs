namespace Gloamcraft.Battle;

/// <summary>Spells and cards made of a record, and how their cast looks.</summary>
public abstract partial class SpellSettings
{
    private Spell? cachedSpell;
    private CardInfo? defaultCardInfoInstance;

    /// <summary>A new spell of this card, bound to this record.</summary>
    public Spell? CreateSpell()
    {
        var spell = InstantiateSpell();
        if (spell != null)
            spell.Settings = this;
        return spell;
    }

    /// <summary>A shared spell for questions that need one without a cast.</summary>
    public Spell? ReuseSpell() => cachedSpell ??= CreateSpell();

    // A copy for another level comes with what was made of its original.
    private void ForgetWhatWasMade()
    {
        cachedSpell = null;
        defaultCardInfoInstance = null;
        cachedDescription = null;
    }

    /// <summary>The card as screens show it, without a player.</summary>
    public CardInfo DefaultCardInfoInstance => defaultCardInfoInstance ??= CreateCard(null);

    public SpellAnimationType CastingAnimation
    {
        get
        {
            var record = this;
            while (record.BaseSettings is { } source && source != record)
                record = source;
            if (record.castingAnimation != SpellAnimationType.UseSpellRarity)
                return record.castingAnimation;
            return record.Rarity switch
            {
                CardRarity.UndefinedRarity or CardRarity.Common => SpellAnimationType.Common,
                CardRarity.Rare => SpellAnimationType.Rare,
                CardRarity.Epic => SpellAnimationType.Epic,
                CardRarity.Legendary => SpellAnimationType.Legendary,
                _ => SpellAnimationType.None,
            };
        }
    }

    /// <summary>The cast preview is found by this name. Unit cards have one in common, whatever their record says.</summary>
    public string CastingTemplateName
    {
        get
        {
            if (this is SpawnUnitSpellSettings)
                castingTemplate = CastingTemplateType.SpawnUnit;
            return castingTemplate == CastingTemplateType.Custom
                ? SpellTypeLookup.ToStringLookup(SpellType)
                : castingTemplate.ToString();
        }
    }
}
