/*
 * Builds the list of rows that compare a card's record with the one for the next level.
 * BuildDiffDescriptions goes through the shared stats in a fixed order, leaves unit stats to
 * WriteSpawnMinionStats, and calls CustomUpgradeDiff last for rows of a single card. One list is
 * passed through all of these steps. The AppendIfDifferent helpers skip equal values and keys that
 * are already in that list, so the order of calls decides which row wins, while the plain Append
 * helpers never look for an earlier row.
 */
namespace Gloamcraft.Battle;

/// <summary>The rows that show the changes at the next level of a card.</summary>
public abstract partial class SpellSettings
{
    /// <summary>Compares this record with that of the next level.</summary>
    public List<LevelUpDiff> BuildDiffDescriptions(SpellSettings? other, List<LevelUpDiff>? list = null)
    {
        // A passed list is extended and not cleared, so rows already in it also block later ones
        // with the same key.
        list ??= new List<LevelUpDiff>();
        if (other == null)
            return list;
        AppendIfDifferentAsSeconds(list, LevelUpDiffKey.Stun, StunDuration, other.StunDuration);
        // Both stuns share one key, and the first row added wins. With a stun of 1 to 1.5 and a
        // fan-out stun of 0.5 to 1, only the first pair is shown; the second can appear only if
        // StunDuration stays the same.
        AppendIfDifferentAsSeconds(list, LevelUpDiffKey.Stun, FanOutStunDuration, other.FanOutStunDuration);
        // Both records must have duration settings from here on, because the ! operator checks
        // nothing at run time.
        AppendIfDifferentAsSeconds(
            list, LevelUpDiffKey.TickTimer, durationSettings!.TickTimerPeriod, other.durationSettings!.TickTimerPeriod);
        // For a unit card the damage is not shown, because it only tells bots how strong the unit is.
        if (UnitToSpawn == UnitType.Undefined)
            AppendDamage(list, other);
        AppendIfDifferent(list, LevelUpDiffKey.Radius, SpellRadius * Hundred, other.SpellRadius * Hundred);
        // Only this record's DurationIsUpgradable counts. AppendSeconds also keeps equal values,
        // so an upgradable duration of 5 that stays at 5 still gets a row.
        if (durationSettings.HasDuration && other.durationSettings.HasDuration && durationSettings.DurationIsUpgradable)
            AppendSeconds(list, LevelUpDiffKey.Duration, durationSettings.Duration, other.durationSettings.Duration);
        AppendIfDifferent(list, LevelUpDiffKey.Mana, manaCost, other.manaCost);
        AppendIfDifferent(list, LevelUpDiffKey.CreepAttackDamage, AttackIncrease, other.AttackIncrease);
        AppendIfDifferent(list, LevelUpDiffKey.CreepHealth, HealthIncrease, other.HealthIncrease);
        if (UnitToSpawn != UnitType.Undefined)
            WriteSpawnMinionStats(list, other);
        if (TargetWholeLane)
            Append(list, LevelUpDiffKey.AreaOfEffect, "SpellLevelFullLaneEffect");
        CustomUpgradeDiff(list, other);
        return list;
    }

    /// <summary>Adds rows that are specific to this card.</summary>
    protected virtual void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
    }

    /// <summary>
    /// Adds up to two rows under one key, one absolute and one in percent. This record alone
    /// chooses between total and primary damage, and the next level is read from the same source,
    /// so both sides stay comparable: with a total of 0 now and primary damage of 40 and 50, the
    /// row reads 40 to 50.
    /// </summary>
    private void AppendDamage(List<LevelUpDiff> list, SpellSettings other)
    {
        var key = PrimaryDamage.TypeOfDamageLocalizationKey;
        if (TotalAbsoluteDamage != NFloat.Zero)
            Append(list, key, TotalAbsoluteDamage, other.TotalAbsoluteDamage);
        else
            Append(list, key, PrimaryDamage.AbsoluteDamage, other.PrimaryDamage.AbsoluteDamage);
        if (TotalPercentDamage != NFloat.Zero)
            AppendPercent(list, key, TotalPercentDamage, other.TotalPercentDamage);
        else
            AppendPercent(list, key, PrimaryDamage.PercentDamage, other.PrimaryDamage.PercentDamage);
    }

    protected void WriteSpawnMinionStats(List<LevelUpDiff> list, SpellSettings other)
    {
        if (UnitTypeLookup.Settings(UnitToSpawn) is not { } unit)
            return;
        // One settings object serves both levels, so the two LevelInfo values make the difference
        // in the stats below. Range and walk speed take no level and use the overload with one
        // value.
        LevelInfo now = LevelInfo, next = other.LevelInfo;
        Append(list, LevelUpDiffKey.UnitDamage, unit.AttackFor(now), unit.AttackFor(next));
        Append(list, LevelUpDiffKey.UnitHealth, unit.MaxHealthFor(now), unit.MaxHealthFor(next));
        if (unit.MagicDamage != NFloat.Zero)
            Append(list, LevelUpDiffKey.UnitMagicDamage, unit.MagicDamageFor(now), unit.MagicDamageFor(next));
        if (unit.MagicHeal != NFloat.Zero)
            Append(list, LevelUpDiffKey.UnitSelfHealMagic, unit.SelfHealFor(now), unit.SelfHealFor(next));
        var attack = unit.AttackSettings!;
        // A unit without attack damage gets no range row, and a melee unit gets a text in place of
        // the number.
        if (attack.AttackDamage > NFloat.Zero)
        {
            if (attack.IsMelee)
                Append(list, LevelUpDiffKey.UnitRange, "SpellLevelUnitIsMelee");
            else
                Append(list, LevelUpDiffKey.UnitRange, unit.AttackRange);
        }
        if (attack.IsSplash)
            Append(list, LevelUpDiffKey.UnitAreaDamage, "SpellLevelUnitAreaDamageActive");
        if (unit.WalkSpeed > NFloat.Zero)
            Append(list, LevelUpDiffKey.UnitSpeed, unit.WalkSpeed);
        foreach (var stat in unit.CreepStats)
        {
            if (!stat.IsHidden)
                stat.UpgradeInfo(now, list);
        }
    }

    protected static void AppendIfDifferent(List<LevelUpDiff> list, LevelUpDiffKey key, NFloat now, NFloat next)
    {
        if (IsNews(list, key, now, next))
            list.Add(LevelUpDiff.Int(key, now, next));
    }

    protected static void AppendIfDifferentAsSeconds(List<LevelUpDiff> list, LevelUpDiffKey key, NFloat now, NFloat next)
    {
        if (IsNews(list, key, now, next))
            list.Add(LevelUpDiff.Seconds(key, now, next));
    }

    protected static void AppendIfDifferentAsPercent(List<LevelUpDiff> list, LevelUpDiffKey key, NFloat now, NFloat next)
    {
        if (IsNews(list, key, now, next))
            list.Add(LevelUpDiff.Percents(key, now, next));
    }

    /// <summary>Adds the row even if both values are equal, but not if both are 0.</summary>
    protected static void Append(List<LevelUpDiff> list, LevelUpDiffKey key, NFloat now, NFloat next)
    {
        if (IsAnything(now, next))
            list.Add(LevelUpDiff.Int(key, now, next));
    }

    protected static void AppendPercent(List<LevelUpDiff> list, LevelUpDiffKey key, NFloat now, NFloat next)
    {
        if (IsAnything(now, next))
            list.Add(LevelUpDiff.Percents(key, now, next));
    }

    protected static void AppendSeconds(List<LevelUpDiff> list, LevelUpDiffKey key, NFloat now, NFloat next)
    {
        if (IsAnything(now, next))
            list.Add(LevelUpDiff.Seconds(key, now, next));
    }

    /// <summary>Adds a row for a value that does not change with the level.</summary>
    protected static void Append(List<LevelUpDiff> list, LevelUpDiffKey key, NFloat value) =>
        list.Add(LevelUpDiff.Int(key, value, value));

    protected static void Append(List<LevelUpDiff> list, LevelUpDiffKey key, string textKey) =>
        list.Add(LevelUpDiff.DescriptionStat(key, BattleTexts.Get(textKey)));

    /// <summary>
    /// Adds a row for the level at which cards of one rarity are copied or played. Levels are displayed starting with 1, and
    /// never above the highest level that cards of this rarity can reach.
    /// </summary>
    protected static void AppendLevel(List<LevelUpDiff> list, LevelUpDiffKey key, CardRarity rarity, int now, int next)
    {
        // Levels count from 0 inside the code. With a highest level of 12, going from 11 to 14 is
        // shown as 12 to 13. Only the upper end is limited here, so callers must not pass a
        // negative level.
        var highest = SettingsProvider.DefaultProvider.SpellUpgradeSettings!.GetUpgradeTable(rarity, false).MaxLevel;
        list.Add(LevelUpDiff.Int(key, Math.Min(now, highest) + 1, Math.Min(next, highest) + 1));
    }

    private static bool IsNews(List<LevelUpDiff> list, LevelUpDiffKey key, NFloat now, NFloat next) =>
        now != next && !list.Exists(row => row.Key == key);

    /// <summary>
    /// A stat that rises from 0 or falls to 0 still counts; only 0 to 0 is dropped.
    /// </summary>
    private static bool IsAnything(NFloat now, NFloat next) => now != NFloat.Zero || next != NFloat.Zero;
}
