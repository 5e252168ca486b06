using System.Linq;

namespace Gloamcraft.Battle.Tests;

public class SettingsProviderTests : IDisposable
{
    private sealed class CardSettings : SpellSettings;

    private readonly Dictionary<string, BaseMechanicsSettings> records = new();
    private readonly List<string> asked = new();
    private readonly ResourceSettingsProvider provider;

    public SettingsProviderTests()
    {
        provider = new ResourceSettingsProvider(path =>
        {
            asked.Add(path);
            return records.GetValueOrDefault(path);
        });
        SettingsProvider.UseOnThisThread(provider);
    }

    public void Dispose() => SettingsProvider.UseOnThisThread(null);

    [Fact]
    public void Each_level_of_a_card_has_its_own_cached_record()
    {
        var loaded = new CardSettings
        {
            primaryDamage = new SettingsDamage(),
            localizationPlaceholders = [SpellLocalizationPlaceholder.Radius],
            durationSettings = new(),
        };
        records["GameMechanics/Spells/MeteorSpellSettings"] = loaded;
        var upgrades = new TestMechanics().SpellUpgradeSettings;
        records["GameMechanics/SpellUpgradeSettings"] = upgrades;

        Assert.Same(loaded, provider.SpellSettingFor(SpellType.Meteor, LevelInfo.NoUpgrades));
        Assert.Equal(SpellType.Meteor, loaded.SpellType);
        // Cached objects of one level must not be copied to the next.
        var spell = loaded.ReuseSpell();
        Assert.Same(loaded, loaded.DefaultCardInfoInstance.Settings);
        var level = new LevelInfo(3, 0, upgrades.Common);
        var third = provider.SpellSettingFor(SpellType.Meteor, level)!;
        Assert.Same(third, provider.SpellSettingFor(SpellType.Meteor, level));
        Assert.NotSame(loaded, third);
        Assert.NotSame(loaded.primaryDamage, third.primaryDamage);
        Assert.NotSame(loaded.localizationPlaceholders, third.localizationPlaceholders);
        Assert.Equal(loaded.localizationPlaceholders, third.localizationPlaceholders);
        Assert.Same(third, third.DefaultCardInfoInstance.Settings);
        Assert.NotSame(spell, third.ReuseSpell());
        Assert.Equal(2, asked.Count(path => path.Contains("Spells")));
    }

    [Fact]
    public void Records_of_unknown_cards_are_not_loaded()
    {
        Assert.Null(provider.SpellSettingFor(SpellType.Undefined, LevelInfo.NoUpgrades));
        Assert.Null(provider.SpellSettingFor((SpellType)12, LevelInfo.NoUpgrades));
        Assert.Empty(asked);
    }

    [Fact]
    public void A_missing_unit_is_looked_up_again_and_a_missing_single_record_is_not()
    {
        for (var i = 0; i < 2; i++)
        {
            Assert.Null(provider.GetUnitSetting(UnitType.Druid));
            Assert.Null(provider.WizardMechanicsSettings);
        }
        Assert.Equal(
            ["GameMechanics/Units/DruidUnitSettings", "GameMechanics/WizardMechanicsSettings",
                "GameMechanics/Units/DruidUnitSettings"], asked);
        provider.Clear();
        Assert.Null(provider.WizardMechanicsSettings);
        Assert.Equal(4, asked.Count);
    }

    [Theory]
    [InlineData(7, BotDifficulty.HardDifficulty, 0, "CastleLevel7Hard,CastleLevel3Hard")]
    [InlineData(2, BotDifficulty.RegularDifficulty, 0, "CastleLevel2Medium,CastleLevel3Hard")]
    [InlineData(2, BotDifficulty.EasyDifficulty, 5, "MetaDecks")]
    public void Bots_brain_depends_on_the_opponents_level_and_the_deck(
        int level, BotDifficulty difficulty, int deck, string expected)
    {
        Assert.Null(provider.GetBrainByOpponentLevel(level, difficulty, (MetaDeckType)deck));
        Assert.Equal(expected, string.Join(',', asked).Replace("GameMechanics/Brains/BrainMechanicsSettings", ""));
    }

    [Fact]
    public void Cached_units_are_updated_when_other_records_are_used()
    {
        NFloat HealthWith(NFloat health)
        {
            var mechanics = new TestMechanics();
            mechanics.Units[UnitType.Melee].maxHealth = (float)health;
            SettingsProvider.UseOnThisThread(mechanics);
            return UnitsFactory.Instance.ReuseUnit(UnitType.Melee)!.MaxHealth;
        }

        Assert.Equal([30, 40], new[] { HealthWith(30), HealthWith(40) });
        ((TestMechanics)SettingsProvider.DefaultProvider).Units[UnitType.Melee].maxHealth = 50;
        Assert.Equal(40, UnitsFactory.Instance.ReuseUnit(UnitType.Melee)!.MaxHealth);
        SettingsProvider.DefaultProvider.Clear();
        Assert.Equal(50, UnitsFactory.Instance.ReuseUnit(UnitType.Melee)!.MaxHealth);
    }
}
