namespace Gloamcraft.Battle;

/// <summary>Creates spells and cards from the settings, and defines the look of the cast.</summary>
public abstract partial class SpellSettings
{
    private Spell? cachedSpell;
    private CardInfo? defaultCardInfoInstance;

    /// <summary>Creates a new spell of this card that uses this record.</summary>
    public Spell? CreateSpell()
    {
        var spell = InstantiateSpell();
        if (spell != null)
            spell.Settings = this;
        return spell;
    }

    /// <summary>A shared spell for questions that do not need a real cast.</summary>
    public Spell? ReuseSpell() => cachedSpell ??= CreateSpell();

    // A copy for another level also contains the cached objects of its original, so they must be reset.
    private void ForgetWhatWasMade()
    {
        cachedSpell = null;
        defaultCardInfoInstance = null;
        cachedDescription = null;
    }

    /// <summary>The card without a player, for display in menus.</summary>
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

    /// <summary>
    /// The name by which the cast preview is found. All unit cards share one preview, whatever their settings say.
    /// </summary>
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
