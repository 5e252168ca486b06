using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>The arenas that players climb by rating, in ascending order.</summary>
public partial class ArenaSettings : SerializableSettings
{
    [NotStreamed] public List<ArenaInfo> ArenaInfos = new();

    /// <summary>A coming arena; shown only when it says that it is a teaser.</summary>
    [NotStreamed] public ArenaInfo? TeaserArena;

    public List<ArenaInfo> AvailableArenaInfos => [.. ArenaInfos];
    public List<int> AvailableArenas => ArenaInfos.Select(arena => arena.ArenaLevel).ToList();

    public ArenaInfo? GetrArenaInfo(int arenaLevel) => ArenaInfos.Find(arena => arena.ArenaLevel == arenaLevel);

    /// <summary>The rating that reaches an arena above the first.</summary>
    public int MinimumNumOfTrhophies(int arenaLevel) => GetrArenaInfo(arenaLevel - 1)!.AscentTrophies;

    /// <summary>The rating that reaches the last arena, where the best of all meet.</summary>
    public int TrophiesOfLegends => MinimumNumOfTrhophies(ArenaInfos[^1].ArenaLevel);

    public string GetBattlegroundName(int arenaLevel) => GetrArenaInfo(arenaLevel)!.BattlegroundName;

    /// <summary>Where a player stands after a change of rating: one arena further at most, and only in one that exists.</summary>
    public int ArenaAfterChange(int arenaLevel, int newRating) => GetrArenaInfo(arenaLevel) switch
    {
        { } arena when newRating <= arena.DescentTrophies && arenaLevel >= 2 => arenaLevel - 1,
        { } arena when newRating >= arena.AscentTrophies && GetrArenaInfo(arenaLevel + 1) != null => arenaLevel + 1,
        _ => arenaLevel,
    };

    /// <summary>The arena of a rating; 0 when there are no arenas.</summary>
    public int GetLevel(int rating) =>
        (ArenaInfos.Find(arena => arena.AscentTrophies > rating) ?? ArenaInfos.LastOrDefault())?.ArenaLevel ?? 0;
}

public class ArenaInfo
{
    /// <summary>From 1.</summary>
    public int ArenaLevel;

    /// <summary>The rating with which a player rises from here.</summary>
    public int AscentTrophies;

    /// <summary>At or below it a player falls one arena.</summary>
    public int DescentTrophies;

    public int WinGold;

    /// <summary>The scene of this arena's battles.</summary>
    public string BattlegroundName = "";

    public bool IsTeaser;
}
