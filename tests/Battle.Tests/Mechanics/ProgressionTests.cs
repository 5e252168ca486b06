using System.Linq;

namespace Gloamcraft.Battle.Tests;

public class ProgressionTests
{
    private static readonly SpellUpgradeTable Table = new() { Levels = Steps("ssBsBs") };

    [Fact]
    public void Upgrade_table_finds_levels_and_sublevels()
    {
        Assert.Equal(2, Table.MaxLevel);
        Assert.Equal([0, 2, 1, 1, 0], Enumerable.Range(-1, 5).Select(Table.MaxSubLevel));
        Assert.True(Table.IsMaxedOut(2, 1));
        Assert.False(Table.IsMaxedOut(2, 0));
        Assert.Same(Table.Levels[4], Table.GetUpgradeInfo(1, 1));
        Assert.Equal((NFloat)1.16f, Table.GetUpgradeInfo(2, 1).SmallUpgradesTotal);
        Assert.Equal(
            "Missing upgrade info for 1 2", Assert.Throws<InvalidOperationException>(() => Table.GetUpgradeInfo(1, 2)).Message);
        Assert.False(Table.IsValidLevel(0, -1));
        Assert.Equal(
            (1, 1), (Table.ClampLevel(new LevelInfo(1, 9, Table)).Level, Table.ClampLevel(new LevelInfo(1, 9, Table)).SubLevel));
        Assert.Same(Table.FilterOutSubLevels(), Table.FilterOutSubLevels());
        Assert.Equal((2, 0), (Table.FilterOutSubLevels().MaxLevel, Table.FilterOutSubLevels().MaxSubLevel(1)));
    }

    [Fact]
    public void Sublevels_raise_attack_and_health_alternately()
    {
        var table = new SpellUpgradeTable { Levels = Steps("BssssB") };
        var values = Enumerable.Range(0, 5).Select(subLevel => new LevelInfo(1, subLevel, table)).ToList();
        Assert.Equal(
            [120f, 129.6f, 129.6f, 139.2f, 139.2f],
            values.Select(level => Round(SpellLevelUtil.GetAttackValueForLevel(100, level))));
        Assert.Equal(
            [120f, 120f, 129.6f, 129.6f, 139.2f],
            values.Select(level => Round(SpellLevelUtil.GetHealthValueForLevel(100, level))));
        // A single small upgrade is not divided, so the result does not depend on the machine's rounding.
        Assert.Equal(120f, Round(SpellLevelUtil.GetHealthValueForLevel(100, new LevelInfo(1, 1, Table))));
        Assert.Equal(144f, Round(SpellLevelUtil.GetValueForLevel(100, 2, Table)));
    }

    [Fact]
    public void Experience_determines_level_and_avatars()
    {
        var levels = new LevelSettings { MaxEnabledLevel = 2 };
        levels.experienceNeededForLevelUp.SetLength(3);
        foreach (var (row, threshold) in new[] { (0, 100), (1, 300), (2, 600) })
            levels.experienceNeededForLevelUp[row] = threshold;
        levels.avatarUnlockOnLevel =
        [
            new() { UnlockedOnLevel = 1, AvatarIds = [1, 2] },
            new() { UnlockedOnLevel = 3, AvatarIds = [3] },
            new() { UnlockedOnLevel = 5, AvatarIds = [4, 5] },
        ];
        Assert.Equal([1, 1, 2, 2, 3, 3], new[] { 0, 99, 100, 299, 300, 600 }.Select(levels.ConvertExperienceToLevel));
        Assert.Equal((0, 100), (levels.GetLevelExperienceRange(0).LowerBound, levels.GetLevelExperienceRange(0).UpperBound));
        Assert.Equal(
            (600, int.MaxValue), (levels.GetLevelExperienceRange(3).LowerBound, levels.GetLevelExperienceRange(3).UpperBound));
        Assert.Equal((299, 299), (levels.MaxEnabledExperience, levels.CapExperience(300)));
        levels.MaxEnabledLevel = levels.MaxLevel;
        Assert.Equal((599, 599), (levels.CapExperience(599), levels.CapExperience(600)));
        Assert.Equal([1, 2, 3], levels.UnlockedAvatars(4));
        Assert.Equal((5, 1), (levels.AvatarUnlocksOnLevel(5), levels.AvatarUnlocksOnLevel(9)));
    }

    [Fact]
    public void Gold_and_time_are_converted_to_gems()
    {
        var economy = new EconomySettings();
        Assert.Equal([1, 1, 4, 5, 10, 11, 25, 125], new[] { 0, 10, 50, 100, 250, 300, 1000, 10000 }.Select(economy.GoldToGems));
        var prices = new PriceMechanicsSettings { gemsPerMinute = 0.5f };
        Assert.Equal([1, 2, 4], new[] { 1, 5, 7 }.Select(prices.GetPriceForTime));
    }

    [Fact]
    public void Rating_determines_the_arena()
    {
        var arenas = new ArenaSettings
        {
            ArenaInfos =
            [
                new() { ArenaLevel = 1, AscentTrophies = 400 }, new() { ArenaLevel = 2, AscentTrophies = 800 },
                new() { ArenaLevel = 3, AscentTrophies = 1200 },
            ],
        };
        Assert.Equal([1, 1, 2, 3, 3], new[] { 0, 399, 400, 1199, 5000 }.Select(arenas.GetLevel));
        Assert.Equal(800, arenas.MinimumNumOfTrhophies(3));
        Assert.Equal(0, new ArenaSettings().GetLevel(0));
    }

    private static List<SpellUpgradeLevel> Steps(string steps) =>
        steps.Select(step => new SpellUpgradeLevel { IsUpgrade = step == 'B' }).ToList();

    private static float Round(NFloat value) => MathF.Round((float)value, 1);
}
