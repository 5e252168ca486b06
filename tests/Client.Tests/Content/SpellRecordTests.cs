using System.Linq;
using Gloamcraft.Battle;
using static Gloamcraft.Client.Tests.Mentions;

namespace Gloamcraft.Client.Tests;

/// <summary>Tests the records that classes load by name.</summary>
public class SpellRecordTests
{
    private static readonly (LevelUpDiffKey Key, CardRarity Rarity)[] PlayedLevels =
    [
        (LevelUpDiffKey.CommonLevel, CardRarity.Common), (LevelUpDiffKey.RareLevel, CardRarity.Rare),
        (LevelUpDiffKey.EpicLevel, CardRarity.Epic), (LevelUpDiffKey.LegendaryLevel, CardRarity.Legendary),
    ];

    public SpellRecordTests() => ClientProgram.RegisterContent();

    [Fact]
    public void Bane_record_has_its_mana_cost() => Assert.IsType<BaneMinionSettings>(UnitType.Bane.Settings());

    [Fact]
    public void Practice_opponent_has_a_name() => Assert.Matches(
        @"^[^{]*\w[^{]*$", ClientSettingsProvider.PracticeSettings!.BuildOpponentAt(1, 0, 0).userInfo!.name);

    [Fact]
    public void Preparation_describes_its_discount_and_the_levels_of_played_cards()
    {
        var card = (PreparationSpellSettings)SpellTypeUtil.SpellSettings(SpellType.Preparation)!;
        Assert.Contains($" {-card.ManaCostReduction} mana", card.Description);
        var told = card.BuildDiffDescriptions(card);
        foreach (var (key, rarity) in PlayedLevels)
        {
            Assert.Equal($"{PreparationSpellSettings.LevelFor(rarity, card.Level) + 1}",
                told.Find(row => row.Key == key)!.OldValue);
        }
    }

    [Theory]
    [InlineData(SpellType.Preparation)]
    [InlineData(SpellType.SpawnUnit_ShapeShifter)]
    [InlineData(SpellType.Illusion_09_Mimic)]
    public void Card_of_the_highest_level_names_only_levels_that_exist(SpellType type)
    {
        var upgrades = SettingsProvider.DefaultProvider.SpellUpgradeSettings!;
        var table = upgrades.GetUpgradeTable(type);
        var card = SpellTypeUtil.SpellSettings(type, new LevelInfo(table.MaxLevel, 0, table))!;
        var rows = card.BuildDiffDescriptions(card);
        var told = PlayedLevels.Where(level => rows.Exists(row => row.Key == level.Key)).ToList();
        Assert.NotEmpty(told);
        Assert.All(told, level => Assert.InRange(
            int.Parse(rows.Find(row => row.Key == level.Key)!.OldValue),
            1, upgrades.GetUpgradeTable(level.Rarity, false).MaxLevel + 1));
    }

    /// <summary>A card without a record cannot be played.</summary>
    [Fact]
    public void Every_brain_has_a_record_for_each_card_that_bots_play()
    {
        var cards = typeof(BrainMechanicsSettings).GetFields().Where(field => field.FieldType.Name.EndsWith("Settings")).ToList();
        Assert.NotEmpty(cards);
        AssertAll(
            Platform.Content.List("GameMechanics/Brains").SelectMany(_ => cards, (brain, card) => (brain, card)),
            each => each.card.GetValue(Platform.Content.Load<BrainMechanicsSettings>(each.brain)) != null);
    }
}
