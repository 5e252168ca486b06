using System.Linq;
using System.Reflection;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using GameFiles = Gloamcraft.Platform.Content;

namespace Gloamcraft.Client.Tests;

/// <summary>Tests how records are created from the messages that a server sends.</summary>
public sealed class RecordMessageTests : IDisposable
{
    private readonly SettingsProvider provider;
    private readonly Action<EngineLogEntry> logBefore = EngineLog.Output;
    private readonly List<string> errors = [];

    public RecordMessageTests()
    {
        ClientProgram.RegisterContent();
        SettingsProvider.UseOnThisThread(provider = new ResourceSettingsProvider(GameFiles.Load<BaseMechanicsSettings>));
        EngineLog.Output = entry => errors.AddRange(entry.IsError ? [entry.Text] : []);
    }

    public void Dispose()
    {
        EngineLog.Output = logBefore;
        SettingsProvider.UseOnThisThread(null);
    }

    [Fact]
    public void All_records_are_serialised_as_messages_with_the_games_values()
    {
        var sent = AllRecords();
        var codec = new Serializer();
        var bytes = codec.Serialize(sent);
        var read = codec.Deserialize<GameSettings>(bytes);
        Assert.Equal(bytes, codec.Serialize(read));

        Assert.All(read.cardProgressSettings!.cardUpgradeCosts, cost =>
        {
            var table = provider.SpellUpgradeSettings!.GetUpgradeTable(cost.cardRarity, cost.isSpell);
            var step = table.GetUpgradeInfo(cost.level, cost.subLevel);
            Assert.Equal(
                (step.Gold, step.Cards, step.XpGain, step.T1, step.T2, step.T3, step.Strength, step.IsUpgrade),
                (cost.cost, cost.numOfCards, cost.experienceGainForUpgrade, cost.tier1, cost.tier2, cost.tier3, cost.cardStrength,
                    cost.isUpgrade));
        });
        Assert.All(read.cardProgressSettings.cardRarities, info => Assert.Equal(
            2 * info.maxLevel,
            read.cardProgressSettings.cardUpgradeCosts.Count(cost => cost.cardRarity == info.rarity && cost.isUpgrade)));
        Assert.Equal(provider.LevelSettings!.MaxLevel, read.levelSettings!.experiencePerLevel.Count);
        Assert.All(read.levelSettings.experiencePerLevel, entry =>
            Assert.Equal(entry.level, provider.LevelSettings.ConvertExperienceToLevel(entry.experienceBar - 1)));
        Assert.All(read.arenaSettings, arena =>
            Assert.Equal(arena.arenaLevel, provider.ArenaSettings!.GetLevel(arena.ascentTrophies - 1)));
        Assert.All(read.guildSettings!.chest!.levels, entry =>
            Assert.Equal(provider.GuildSettings!.MaxVictoryPointsPerLevel(entry.level), entry.battleCurrencyNeeded));
        Assert.All(read.questSettings!.quests, quest => Assert.Contains(quest.eventHandler, handler =>
            handler is { eventType: "BattleProgress", conditions: [{ parameter: { key: "QuestId" } asked }] }
            && asked.value == $"{quest.id}"));

        // Each type of chest either has a record or is reported as missing.
        Assert.Contains("Failed to get settings for chest LiveEventChest", errors);
        Assert.Equal(Enum.GetValues<ChestType>().Length - 2, read.chestSettings!.contentSettings.Count + errors.Count);
        Assert.Equal(
            [(0, ChestType.GoldChest), (0, ChestType.PlatinumChest), (1, ChestType.GoldChest)],
            read.chestSettings.dropSettings.Take(3).Select(drop => (drop.level, drop.chestType)));
    }

    [Fact]
    public void Every_number_of_a_record_is_copied_to_its_message_field()
    {
        Check(new Battle.ChestSettings(), record => record.ToProto());
        Check(new GoldChestSettings(), record => record.ToProto());
        Check(new Battle.EconomySettings(), record => record.ToProto());
        Check(new Battle.FreeGiftSettings(), record => record.ToProto());
        Check(new Battle.VipSettings(), record => record.ToProto());
        Check(new Battle.GuildSettings(), record => record.ToProto());
        Check(new Battle.GuildSettings.CardsDonationInfo(), record => record.ToProto());
        Check(new Battle.GuildSettings.DonateRewardsPerRarity(), record => record.ToProto());
        Check(new ArenaInfo(), record => new Battle.ArenaSettings { ArenaInfos = [record] }.ToProtoList()[0]);
        Check(new QuestRewards(), record => record.ToProto());
        Check(new Quest(), record => record.ToProto(""));

        static void Check<T>(T record, Func<T, object> convert)
        {
            var fields = typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public)
                .Where(field => IsNumber(field.FieldType));
            foreach (var (index, field) in fields.Index())
                field.SetValue(record, Convert.ChangeType(index + 1, field.FieldType));
            var message = convert(record);
            var numbers = message.GetType().GetProperties().Where(property => IsNumber(property.PropertyType))
                .ToDictionary(
                    property => property.Name, property => Convert.ToDouble(property.GetValue(message)),
                    StringComparer.OrdinalIgnoreCase);
            Assert.All(numbers, number => Assert.NotEqual(0, number.Value));
            Assert.Distinct(numbers.Values);
            foreach (var namesake in fields.Where(field => numbers.ContainsKey(field.Name)))
                Assert.Equal(Convert.ToDouble(namesake.GetValue(record)), numbers[namesake.Name]);
        }

        static bool IsNumber(Type type) => type == typeof(int) || type == typeof(float);
    }

    [Fact]
    public void Only_a_rigged_quest_with_its_own_reward_contains_one()
    {
        var rigged = new RiggedQuest { Difficulty = Difficulty.Medium, Gems = 7, XP = 9 };
        Assert.True(new Quest().ToProto("") is { isRigged: false, riggedRewards: null, goal: 1 });
        Assert.True(rigged.ToProto("") is { isRigged: true, riggedRewards: null });
        rigged.RigReward = true;
        Assert.True(
            rigged.ToProto("").riggedRewards is { gems: 7, experience: 9, difficulty: QuestDifficulty.MediumQuestDifficulty });
        Assert.Equal([11, 13], new RiggedQuestTiming { FirstQuestId = 11, ThirdQuestId = 13 }.ToProto().questIds);
    }

    [Fact]
    public void Guild_chest_cycle_by_dates_equals_the_one_by_durations()
    {
        var byDates = new Battle.GuildSettings.CustomDate
        {
            TeaseDate = "1970-01-02T18:00:00Z",
            StartDate = "1970-01-03T01:00:00+01:00",
            EndDate = "1970-01-06T00:00:00Z",
        };
        var byDurations = new Battle.GuildSettings.TestChestCycle
        {
            PauseDuration = "2.00:00:00",
            TeaseDuration = "06:00:00",
            EventDuration = "3.00:00:00",
        };
        const long hour = TimeUtils.MilisecondsInHour;
        Assert.All(
            [byDates.ToProto(), byDurations.ToProto(DateTime.UnixEpoch)],
            cycle => Assert.Equal((42 * hour, 48 * hour, 120 * hour), (cycle.teaseDate, cycle.startDate, cycle.endDate)));
        Assert.Throws<FormatException>(() => new Battle.GuildSettings.CustomDate().ToProto());
    }

    private GameSettings AllRecords()
    {
        var all = new GameSettings
        {
            cardProgressSettings = new(),
            matchMakingSettings = new(),
            questSettings = new(),
            chestSettings = provider.ChestSettings!.ToProto(),
            economySettings = provider.EconomySettings!.ToProto(),
            easterEggSettings = provider.EconomySettings!.ToEasterEggProto(),
            freeGiftSettings = provider.FreeGiftSettings!.ToProto(),
            guildSettings = provider.GuildSettings!.ToProto(),
            levelSettings = provider.LevelSettings!.ToProto(),
            vipSettings = provider.VipSettings!.ToProto(),
        };
        foreach (var info in provider.SpellProgressSettings!.CardRarities)
            provider.SpellUpgradeSettings!.AddUpgradeLevels(all.cardProgressSettings, info.ToProto().rarity);
        all.arenaSettings.AddRange(provider.ArenaSettings!.ToProtoList());
        all.matchMakingSettings.metaDecks.AddRange(
            ClientSettingsProvider.PracticeSettings!.practiceOpponents.Select(opponent => opponent.ToProto()));
        var quests = provider.QuestSettings!;
        all.questSettings.quests.AddRange(quests.AllQuests.Select(quest => quest.ToProto()));
        all.questSettings.rewards.AddRange(quests.rewards.Select(reward => reward.ToProto()));
        all.questSettings.riggedQuestGroups.AddRange(quests.RiggedQuestBatches.Select(batch => batch.ToProto()));
        return all;
    }
}
