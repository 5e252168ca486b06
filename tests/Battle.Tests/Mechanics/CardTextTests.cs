namespace Gloamcraft.Battle.Tests;

public class CardTextTests
{
    [Theory]
    [InlineData(SpellType.SpawnUnit_Dragon, "SpawnUnit")]
    [InlineData(SpellType.Meteor, "Meteor")]
    [InlineData(SpellType.Spell_Rage, "Rage")]
    [InlineData(SpellType.Divine_01_Judgment, "Judgment")]
    [InlineData(SpellType.Illusion_07_Clone_Effect, "CloneEffect")]
    [InlineData(SpellType.Chaos_00_Ignite_TwoStacks, "IgniteTwoStacks")]
    public void Card_type_is_converted_to_its_class_name(SpellType type, string expected) =>
        Assert.Equal(expected, SpellTypeUtil.ToClassName(type));

    [Fact]
    public void Text_keys_of_cards_do_not_depend_on_the_culture()
    {
        var culture = System.Globalization.CultureInfo.CurrentCulture;
        try
        {
            System.Globalization.CultureInfo.CurrentCulture = new("tr-TR");
            Assert.Equal(
                "spell_mechanics_settings_spawnunit_illusionist_title",
                SpellTypeLookup.TitleKey(SpellType.SpawnUnit_Illusionist));
        }
        finally
        {
            System.Globalization.CultureInfo.CurrentCulture = culture;
        }
        Assert.Equal("tutorial_spell_popup_lightning_desc", SpellTypeLookup.TutorialDescriptionKey(SpellType.Lightning));
        Assert.Equal("spell_mechanics_settings_9999_title", SpellTypeLookup.TitleKey((SpellType)9999));
        Assert.True(SpellTypeUtil.ExistsInEnum(4071));
        Assert.False(SpellTypeUtil.ExistsInEnum(12));
    }

    public static TheoryData<LevelUpDiff, string, string> Rows => new()
    {
        { LevelUpDiff.Int(LevelUpDiffKey.UnitHealth, 10.4f, 10.45f), "10", "+0" },
        { LevelUpDiff.Int(LevelUpDiffKey.UnitHealth, 10, 10), "10", "" },
        { LevelUpDiff.Int(LevelUpDiffKey.UnitHealth, 10, 8), "10", "-2" },
        { LevelUpDiff.Percents(LevelUpDiffKey.HealthPercent, 0.25f, 0.3f), "25%", "+5%" },
        { LevelUpDiff.Seconds(LevelUpDiffKey.Duration, 2, 2.5f), "2.00s", "+0.50s" },
        { LevelUpDiff.Seconds(LevelUpDiffKey.Duration, 2.5f, 2), "2.50s", "-0.50s" },
    };

    [Theory]
    [MemberData(nameof(Rows))]
    public void Upgrade_rows_show_value_and_change(LevelUpDiff row, string value, string change) =>
        Assert.Equal((value, change), (row.OldValue, row.DiffValue));

    [Theory]
    [InlineData(CreepOwner.LeftPlayer, SettingsTargets.YourOwn | SettingsTargets.EnemyWizard, 1 | 16)]
    [InlineData(CreepOwner.RightPlayer, SettingsTargets.YourOwn | SettingsTargets.EnemyWizard, 2 | 8)]
    [InlineData(CreepOwner.NonPlayingCharater, SettingsTargets.YourOwnBuildings | SettingsTargets.Neutral, 64 | 4)]
    public void Targets_depend_on_the_caster(CreepOwner caster, SettingsTargets targets, int expected) =>
        Assert.Equal(expected, (int)SettingsTargetsUtil.ToOwnerMask(targets, caster));
}
