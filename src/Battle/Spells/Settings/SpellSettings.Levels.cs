namespace Gloamcraft.Battle;

/// <summary>The level of the settings. Setting another level recomputes all values from the settings of the base level.</summary>
public abstract partial class SpellSettings
{
    private LevelInfo levelInfo;

    /// <summary>The upgrade steps always come from this record's own table.</summary>
    public LevelInfo LevelInfo
    {
        get => levelInfo;
        set
        {
            var changed = value.Level != levelInfo.Level || value.SubLevel != levelInfo.SubLevel;
            levelInfo = new LevelInfo(value.Level, value.SubLevel, UpgradeTable);
            if (!changed)
                return;
            ForgetWhatWasMade();
            OnLevelChanged(levelInfo);
        }
    }

    public int Level => levelInfo.Level;

    public SpellUpgradeTable? UpgradeTable =>
        SettingsProvider.DefaultProvider.SpellUpgradeSettings?.GetUpgradeTable(Rarity, IsSpell);

    /// <summary>False for a card that summons a fighting unit.</summary>
    public bool IsSpell => UnitToSpawn == UnitType.Undefined || UnitTypeLookup.Settings(UnitToSpawn) is not { CanAttack: true };

    public SpellSettings? BaseSettings => SpellTypeUtil.SpellSettings(SpellType);

    protected virtual void OnLevelChanged(LevelInfo level)
    {
        var source = BaseSettings!;
        attackIncrease = MathNFloat.RoundToInt(SpellLevelUtil.GetAttackValueForLevel(source.AttackIncrease, level));
        healthIncrease = MathNFloat.RoundToInt(SpellLevelUtil.GetHealthValueForLevel(source.HealthIncrease, level));
        var damage = PrimaryDamage;
        if (affectedTargets != SettingsTargets.YourOwn || damage.IsHealingSpell)
            ScaleDamage(damage, source.PrimaryDamage, level);
        if (durationSettings is { DurationIsUpgradable: true })
            durationSettings.Duration = SpellLevelUtil.GetDurationForLevel(source.DurationSettings!.Duration, level);
        if (stunDurationUpgradable)
            stunDuration = (float)SpellLevelUtil.GetDurationForLevel(source.StunDuration, level);
    }

    // The values that players see are rounded to whole numbers: the amount of a single hit, or the total over the whole
    // duration.
    private void ScaleDamage(SettingsDamage damage, SettingsDamage source, LevelInfo level)
    {
        var duration = durationSettings?.Duration ?? NFloat.Zero;
        if (damage.Timing == SpellTiming.Overtime && duration != NFloat.Zero)
        {
            damage.AbsoluteDamage = MathNFloat.Round(Scaled(source.AbsoluteDamage) * duration) / duration;
            damage.PercentDamage = MathNFloat.Round(Scaled(source.PercentDamage) * 100 * duration) / 100 / duration;
            return;
        }
        damage.AbsoluteDamage = MathNFloat.Round(Scaled(source.AbsoluteDamage));
        damage.PercentDamage = MathNFloat.Round(Scaled(source.PercentDamage) * 100) / 100;

        NFloat Scaled(NFloat value) => SpellLevelUtil.GetValueForLevel(value, level.Level, level.Table);
    }
}
