/*
 * Checks the records that set up a battle: its timing and overtime, mana, map and hands, units,
 * and cards. The public Check in this class picks an overload by the runtime type of the record. A
 * broken rule is passed to report and the method carries on, so one record can yield several
 * messages. The records are only read. The card rules also look up arenas, units and the default
 * battle through Find, so their result depends on which other records are loaded.
 */
namespace Gloamcraft.Battle;

public static partial class MechanicsRules
{
    private static void Check(GeneralBattleSettings record, Action<object, string> report)
    {
        if (record.AttackSpeed <= NFloat.Zero)
            report(record, "units never strike: AttackSpeed must be above 0");
        if (record.SpeedMultiplier <= NFloat.Zero)
            report(record, "units never walk: SpeedMultiplier must be above 0");
        // An Upswing of 0 passes, while 1 is reported because it would fill the whole attack time.
        if (record.Upswing < NFloat.Zero || record.Upswing >= NFloat.One)
            report(record, "Upswing is a share of the attack time: at least 0 and below 1");
        if (record.OvertimeDamageDealPeriod <= NFloat.Zero)
            report(record, "OvertimeDamageDealPeriod must be above 0");
        // The empty list is handled first because the other branch reads element 0.
        if (record.OvertimeStages.Count == 0)
            report(record, "a battle never ends without OvertimeStages");
        else if (record.OvertimeStages[0].StageStartTime != 0)
            report(record.OvertimeStages[0], "the first overtime stage must start at 0");
        // Equal neighbours are reported too: starts of 0, 30 and 30 give a message for the third
        // stage.
        Rises(record.OvertimeStages, stage => stage.StageStartTime, "the start of overtime stages", report);
        foreach (var stage in record.OvertimeStages)
        {
            // The value is a fraction despite its name: 0.05 passes and 5 is reported.
            if (stage.DamagePercentage is <= 0 or > 1)
                report(stage, "an overtime stage takes a share of the health: above 0 and at most 1");
        }
    }

    private static void Check(BattleMechanicsSettings record, Action<object, string> report)
    {
        if (record.ManaSettings.Count == 0)
            report(record, "a battle needs at least one mana phase");
        Rises(record.ManaSettings, phase => phase.ManaCap, "the caps of mana phases", report);
        foreach (var phase in record.ManaSettings)
        {
            if (phase.ManaPerSecond <= 0 || phase.ManaCapLifetime <= 0)
                report(phase, $"the mana phase of cap {phase.ManaCap} needs ManaPerSecond and ManaCapLifetime above 0");
        }
        // A missing MapSettings fails the pattern as well, so LanePositions is read only from a
        // map that exists. With no map to point at, the report names the whole record.
        if (record.MapSettings is not { Width: > 0, Height: > 0 } map || map.LanePositions <= NFloat.Zero)
            report(record.MapSettings ?? (object)record, "the map needs Width, Height and LanePositions above 0");
        if (record.cardsInHandPlayer < record.StartCardsInHand || record.cardsInHandAi < record.StartCardsInHand)
            report(record, $"the hand must have room for the {record.StartCardsInHand} cards of the start");
        if (record.aiWizardHP <= 0 || record.wizardHP <= 0)
            report(record, "both wizards need health");
    }

    private static void Check(CreepMechanicsSettings record, Action<object, string> report)
    {
        if (record.maxHealth <= 0)
            report(record, "a unit needs health");
        if (record.sizeRadius <= 0)
            report(record, "a unit needs a size");
        if (record.MagicHealPeriod <= NFloat.Zero || record.SpecialMoveDuration <= NFloat.Zero)
            report(record, "MagicHealPeriod and SpecialMoveDuration must be above 0");
        // Add returns false for a key that is already in the set, so the repeats are reported and
        // the first entry is not.
        var seen = new HashSet<LevelUpDiffKey>();
        foreach (var stat in record.CreepStats)
        {
            if (!seen.Add(stat.Key))
                report(stat, $"only the first {stat.Key} counts");
        }
        // At most one of these messages appears per unit. A ranged unit reaches the splash test
        // only when its range and projectile are in order.
        if (record.AttackSettings is not { } attack)
        {
            report(record, "a unit needs AttackSettings");
        }
        else if (attack.StrategyType == AttackStrategyType.Range
            && (attack.AttackRange <= 0 || string.IsNullOrEmpty(attack.projectileName)))
        {
            report(attack, "a ranged unit needs a range and the name of its projectile");
        }
        else if (attack.IsSplash && attack.SplashDamageRadius <= 0)
        {
            report(attack, "splash needs a radius");
        }
    }

    private static void Check(SpellSettings record, Action<object, string> report)
    {
        // Without an arena record this rule is skipped, so that a single missing record does not
        // produce a message for each card.
        if (record.AvailableToUser && Find<ArenaSettings>(SettingsProvider.ArenaSettingsPath) is { } arenas
            && arenas.GetrArenaInfo(record.AvailableFromLevel) == null)
        {
            report(record,
                $"AvailableFromLevel names the arena in which a card is found; there is no arena {record.AvailableFromLevel}");
        }
        if (record.Rarity is < CardRarity.Common or > CardRarity.Legendary)
            report(record, "a card needs a rarity: its levels depend on it");
        if (record.manaCost < 0)
            report(record, "a card's cost is at least 0");
        // Each period is tested only when its own flag is set, so a card without a duration or
        // ticks may leave them at 0.
        if (record.durationSettings is not { } duration)
            report(record, "a card needs durationSettings");
        else if (duration.hasDuration && duration.totalDuration <= 0 || duration.usesTickTimer && duration.tickTimerPeriod <= 0)
            report(duration, "a duration and the period of its ticks must be above 0");
        // A SpawnUnitSpellSettings is looked up even if its unit is Undefined, which exposes a
        // forgotten unit. Other cards are looked up only when they name one.
        if ((record is SpawnUnitSpellSettings || record.UnitToSpawn != UnitType.Undefined)
            && Find<CreepMechanicsSettings>($"Units/{record.UnitToSpawn}UnitSettings") == null)
        {
            report(record, $"there is no record of the unit {record.UnitToSpawn}");
        }

        // The var pattern matches any value and only names the width for the message. For a width
        // of 20, a radius of 15 is reported and 20 passes.
        if (record.castingTemplate == CastingTemplateType.WholeLane && FieldWidth() is var width && record.spellRadius < width)
        {
            report(
                record,
                $"a spell on the whole lane looks for its first targets from beside its wizard: its radius must reach {width}");
        }
    }

    /// <summary>
    /// Uses the default battle alone, whatever widths other battles have. The fallback of 0 lets
    /// any radius that is not negative pass.
    /// </summary>
    private static float FieldWidth() =>
        Find<BattleMechanicsSettings>("BattleSettings/DefaultBattleSettings")?.MapSettings?.Width ?? 0;
}
