using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// The strength of a player's bots. It depends only on the rating and not on the player's cards, so upgrades give an advantage,
/// and a higher rating brings better opponents.
/// </summary>
internal sealed class BotStrength
{
    private readonly Battle.MatchMakingSettings rules;
    private readonly Random random;
    private readonly double level;

    public BotStrength(Player player)
    {
        var info = player.Info;
        rules = player.Transaction.Mechanics.MatchMakingSettings ?? new();
        random = player.Transaction.Random;
        var isConsoled = rules.losingBotOn && info.consecutiveLosses >= rules.botsMaxLoseStreak;
        level = Math.Clamp(
            LevelAt(info.rating) / (isConsoled ? Math.Max(1, rules.losingBotLevelDivider) : 1),
            Math.Max(1, rules.botMinLevel), Math.Max(1, rules.botsMaxLevel));
        Difficulty = isConsoled
            ? BotDifficulty.EasyDifficulty
            : DifficultyAt(info.arenaLevel, ShareOfArena(player.Transaction.Mechanics.ArenaSettings, info));
    }

    public BotDifficulty Difficulty { get; }

    /// <summary>The bot's player level.</summary>
    public int Level => (int)Math.Round(level);

    /// <summary>
    /// Returns the card with the level that such a bot would have. It is about as good as others of its rarity, and may be
    /// halfway to the next level.
    /// </summary>
    public UserCardInfo Own(SpellSettings card)
    {
        var step = random.Weighted(
            (0, rules.botOptimalLevelProbability), (-1, rules.botMinusOneLevelProbability), (1, rules.botPlusOneLevelProbability),
            (0, float.Epsilon));
        var table = SpellTypeUtil.UpgradeTable(card.SpellType)!;
        var own = Math.Clamp((int)(AverageOf(card.Rarity) + random.NextDouble()) + step, 0, table.MaxLevel);
        return new UserCardInfo
        {
            spellType = (int)card.SpellType,
            level = own,
            subLevel = random.Next(table.MaxSubLevel(own) + 1),
        };
    }

    private double LevelAt(int rating)
    {
        var bands = rules.botStrengthCapSettings;
        var index = bands.FindIndex(band => rating < band.maxRating);
        if (index < 0)
            return bands.LastOrDefault()?.maxStrength ?? 1;
        var band = bands[index];
        var from = index == 0 ? 0 : bands[index - 1].maxRating;
        return band.minStrength + (band.maxStrength - band.minStrength) * (rating - from) / (band.maxRating - from);
    }

    /// <summary>
    /// Interpolates between two rows of the table. Legendary cards stay at a low level, because even the best players have few
    /// copies.
    /// </summary>
    private double AverageOf(CardRarity rarity)
    {
        var below = (int)level - 1;
        var share = level - (int)level;
        return Row(below) * (1 - share) + Row(Math.Min(below + 1, rules.botLevel.Count - 1)) * share;

        double Row(int of) => rarity switch
        {
            CardRarity.Common => rules.botLevel.GetCommonAvgLevel(of),
            CardRarity.Rare => rules.botLevel.GetRareAvgLevel(of),
            CardRarity.Epic => rules.botLevel.GetEpicAvgLevel(of),
            _ => Math.Max(0, rules.botLevel.GetEpicAvgLevel(of) - 1),
        };
    }

    /// <summary>The player's progress through the arena, from 0 to 1.</summary>
    private static double ShareOfArena(Battle.ArenaSettings? arenas, UserInfo player)
    {
        if (arenas?.GetrArenaInfo(player.arenaLevel) is not { } arena)
            return 0;
        var from = arenas.GetrArenaInfo(player.arenaLevel - 1)?.AscentTrophies ?? 0;
        return Math.Clamp((player.rating - from) / (double)(arena.AscentTrophies - from), 0, 1);
    }

    /// <summary>
    /// Chooses a difficulty. Each is most likely at the middle of its part of the arena, and never occurs beyond its limits.
    /// </summary>
    private BotDifficulty DifficultyAt(int arena, double share)
    {
        var ways = rules.botDifficultySettings;
        var reached = ways.Where(way => way.arenaLevel <= arena).Select(way => way.arenaLevel).DefaultIfEmpty().Max();
        var choices = ways.Where(way => way.arenaLevel == reached).Select(way => (way.difficulty, (float)WeightOf(way, share)));
        return random.Weighted([.. choices, (BotDifficulty.EasyDifficulty, float.Epsilon)]);
    }

    private static double WeightOf(Battle.MatchMakingSettings.BotDifficultySettings way, double share)
    {
        var (distance, reach) = share < way.middle
            ? (way.middle - share, way.middle - way.lowerBound)
            : (share - way.middle, way.higherBound - way.middle);
        return way.weight * (distance == 0 ? 1 : Math.Max(0, 1 - distance / reach));
    }
}
