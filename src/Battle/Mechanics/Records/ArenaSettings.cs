using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>The arenas that players climb by rating, in ascending order.</summary>
public partial class ArenaSettings : SerializableSettings
{
    [NotStreamed] public List<ArenaInfo> ArenaInfos = new();

    /// <summary>An arena that is announced but not open yet. It is shown only if it is marked as a teaser.</summary>
    [NotStreamed] public ArenaInfo? TeaserArena;

    public List<ArenaInfo> AvailableArenaInfos => [.. ArenaInfos];
    public List<int> AvailableArenas => ArenaInfos.Select(arena => arena.ArenaLevel).ToList();

    public ArenaInfo? GetrArenaInfo(int arenaLevel) => ArenaInfos.Find(arena => arena.ArenaLevel == arenaLevel);

    /// <summary>The rating at which a player reaches this arena. The first arena has none.</summary>
    public int MinimumNumOfTrhophies(int arenaLevel) => GetrArenaInfo(arenaLevel - 1)!.AscentTrophies;

    /// <summary>The rating at which a player reaches the last arena.</summary>
    public int TrophiesOfLegends => MinimumNumOfTrhophies(ArenaInfos[^1].ArenaLevel);

    public string GetBattlegroundName(int arenaLevel) => GetrArenaInfo(arenaLevel)!.BattlegroundName;

    /// <summary>
    /// The arena of a player after a rating change. A player moves by one arena at most, and only to one that exists.
    /// </summary>
    public int ArenaAfterChange(int arenaLevel, int newRating) => GetrArenaInfo(arenaLevel) switch
    {
        { } arena when newRating <= arena.DescentTrophies && arenaLevel >= 2 => arenaLevel - 1,
        { } arena when newRating >= arena.AscentTrophies && GetrArenaInfo(arenaLevel + 1) != null => arenaLevel + 1,
        _ => arenaLevel,
    };

    /// <summary>The arena for a rating, or 0 when there are no arenas.</summary>
    public int GetLevel(int rating) =>
        (ArenaInfos.Find(arena => arena.AscentTrophies > rating) ?? ArenaInfos.LastOrDefault())?.ArenaLevel ?? 0;
}

public class ArenaInfo
{
    /// <summary>Counted from 1.</summary>
    public int ArenaLevel;

    /// <summary>The rating at which a player moves up from this arena.</summary>
    public int AscentTrophies;

    /// <summary>A player at or below this rating moves down one arena.</summary>
    public int DescentTrophies;

    public int WinGold;

    /// <summary>The scene in which this arena's battles take place.</summary>
    public string BattlegroundName = "";

    public bool IsTeaser;
}
