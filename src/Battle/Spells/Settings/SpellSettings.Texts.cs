/*
 * Builds the title, description and buff texts of a card from localized strings, filling their
 * placeholders with values of this record. Description keeps its result per language; on a miss,
 * LocalizationPlaceholders turns each entry of localizationPlaceholders into a value through
 * ValueOf. The totals at the end convert a rate or an amount per tick into the amount for the
 * whole spell. Since the values depend on the level, setting another level clears the cached
 * description.
 */
namespace Gloamcraft.Battle;

/// <summary>The texts of a card.</summary>
public abstract partial class SpellSettings
{
    /// <summary>
    /// Scales the radius for display: 1.5 is shown as 150.
    /// </summary>
    private static readonly NFloat Hundred = 100;

    /// <summary>
    /// Valid only together with cachedDescriptionLanguageId. Writing to PrimaryDamage directly does
    /// not clear it.
    /// </summary>
    private string? cachedDescription;
    private int? cachedDescriptionLanguageId;

    public string Title
    {
        get
        {
            var title = BattleTexts.Get(SpellTypeLookup.TitleKey(SpellType));
            // A blank translation falls back to the name of the spell type, so the card still has
            // a title.
            return string.IsNullOrWhiteSpace(title) ? SpellTypeLookup.ToStringLookup(SpellType) : title;
        }
    }

    /// <summary>The description with its placeholders.</summary>
    public string DescriptionString => BattleTexts.Get(SpellTypeLookup.DescriptionKey(SpellType));

    public string BuffString => BattleTexts.Get(SpellTypeLookup.BuffKey(SpellType));

    public string Description
    {
        get
        {
            // Compared on every read, so a change of language needs no notification; the next read
            // rebuilds the text.
            var language = BattleTexts.Current.LanguageId;
            if (cachedDescription != null && cachedDescriptionLanguageId == language)
                return cachedDescription;
            cachedDescriptionLanguageId = language;
            return cachedDescription = GetLocalizedDescriptionUncached();
        }
    }

    /// <summary>
    /// Description is evaluated before GetOr runs, even if a tutorial text exists, so this also
    /// fills the cache.
    /// </summary>
    public string TutorialDescription =>
        BattleTexts.Current.GetOr(SpellTypeLookup.TutorialDescriptionKey(SpellType), Description);

    public string GetLocalizedDescriptionUncached() => GetLocalizedDescriptionUncached(DescriptionString);

    /// <summary>If the placeholders of the text do not match the values, the text is returned unchanged.</summary>
    public string GetLocalizedDescriptionUncached(string rawText)
    {
        // Only a FormatException is caught. A failure while collecting the values, such as missing
        // duration settings, still reaches the caller.
        try
        {
            return rawText.SwapPlaceholders(LocalizationPlaceholders());
        }
        catch (FormatException)
        {
            return rawText;
        }
    }

    public string BuffDescription(Spell spell) => BuffDescription(spell, BuffString);

    /// <summary>
    /// The spell is not read here, but overrides can take values from it. The one-argument overload
    /// passes through this method, so overriding it covers both.
    /// </summary>
    public virtual string BuffDescription(Spell spell, string rawText)
    {
        try
        {
            return rawText.SwapPlaceholders(LocalizationPlaceholders());
        }
        catch (FormatException)
        {
            // Unlike the description, a mismatch here is logged with the card's name, while the
            // player still gets the raw text.
            var name = SpellTypeLookup.ToStringLookup(SpellType).ToUpperInvariant();
            EngineLog.Error("Something is wrong with " + name + " localization placeholder - CHECK SETTINGS!");
            return rawText;
        }
    }

    /// <summary>The values for the placeholders of the description, in their order.</summary>
    public virtual object?[] LocalizationPlaceholders() => localizationPlaceholders.ConvertAll(ValueOf).ToArray();

    /// <summary>A value that is specific to this card.</summary>
    protected virtual object CustomPlaceholder() => "*MISSING*";

    /// <summary>
    /// The duration and tick timer arms need durationSettings, and the spawned unit arms need
    /// settings for UnitToSpawn; without them the read throws. Any placeholder without an arm goes
    /// to CustomPlaceholder.
    /// </summary>
    private object ValueOf(SpellLocalizationPlaceholder placeholder) => placeholder switch
    {
        SpellLocalizationPlaceholder.AbsoluteDamage => SpellLocalizationUtil.ToAmountString(PrimaryDamage.AbsoluteDamage),
        SpellLocalizationPlaceholder.PercentDamage => SpellLocalizationUtil.ToPercentString(PrimaryDamage.PercentDamage),
        SpellLocalizationPlaceholder.Duration => SpellLocalizationUtil.ToDurationString(durationSettings!.Duration),
        SpellLocalizationPlaceholder.Radius => SpellLocalizationUtil.ToWholeString(SpellRadius * Hundred),
        SpellLocalizationPlaceholder.TotalHealthChangeOvertime => TotalHealthChangeText,
        SpellLocalizationPlaceholder.TickTimer => SpellLocalizationUtil.ToDurationString(durationSettings!.TickTimerPeriod),
        SpellLocalizationPlaceholder.StunCreepsFor => SpellLocalizationUtil.ToDurationString(StunDuration),
        SpellLocalizationPlaceholder.FanOutStunDuration => SpellLocalizationUtil.ToDurationString(FanOutStunDuration),
        SpellLocalizationPlaceholder.HealthIncrease => SpellLocalizationUtil.ToWholeString(HealthIncrease),
        SpellLocalizationPlaceholder.AttackIncrease => SpellLocalizationUtil.ToWholeString(AttackIncrease),
        SpellLocalizationPlaceholder.SpawnedUnitHealth =>
            SpellLocalizationUtil.ToWholeString(UnitTypeLookup.Settings(UnitToSpawn)!.MaxHealthFor(LevelInfo)),
        SpellLocalizationPlaceholder.SpawnedUnitAttack =>
            SpellLocalizationUtil.ToWholeString(UnitTypeLookup.Settings(UnitToSpawn)!.AttackFor(LevelInfo)),
        _ => CustomPlaceholder(),
    };

    /// <summary>The total amount of a spell with an effect over time, or 0 for other spells.</summary>
    public NFloat TotalAbsoluteDamage => MathNFloat.RoundToInt(TotalOf(PrimaryDamage.AbsoluteDamage));

    /// <summary>
    /// Left unrounded, unlike the absolute total, because rounding to whole numbers would turn a
    /// share such as 0.3 into zero.
    /// </summary>
    public NFloat TotalPercentDamage => TotalOf(PrimaryDamage.PercentDamage);

    internal string TotalHealthChangeText
    {
        get
        {
            // The absolute total takes precedence. The share is shown only if that total rounds to
            // zero, and the text is empty if neither is positive.
            var total = TotalAbsoluteDamage;
            if (total > NFloat.Zero)
                return SpellLocalizationUtil.ToWholeString(total);
            var share = TotalPercentDamage;
            return share > NFloat.Zero ? SpellLocalizationUtil.ToPercentString(share) : "";
        }
    }

    private NFloat TotalOf(NFloat amount)
    {
        // Returns before durationSettings is touched, so a card without an amount can be asked for
        // its totals even if it has no duration settings.
        if (amount <= NFloat.Zero)
            return NFloat.Zero;
        // For an amount of 5 and a duration of 4, Overtime gives 20. OnTicks with a first tick at
        // 1 and a period of 2 has 1 + floor(3 / 2) = 2 ticks and gives 10. Other timings give
        // zero.
        return PrimaryDamage.Timing switch
        {
            SpellTiming.Overtime => amount * durationSettings!.Duration,
            SpellTiming.OnTicks => amount * durationSettings!.TicksDuringLifetime,
            _ => NFloat.Zero,
        };
    }
}
