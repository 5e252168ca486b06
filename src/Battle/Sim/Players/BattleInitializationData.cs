namespace Gloamcraft.Battle;

public enum SinglePlayerType
{
    None = 0,
    Practice = 1,
    TutorialNormal = 2,
}

/// <summary>The data with which a battle starts.</summary>
public sealed partial class BattleInitializationData
{
    public string Id;
    public PlayerInitializationData? LeftPlayer;
    public PlayerInitializationData? RightPlayer;
    public BattleMechanicsSettings Settings;
    public BattleType GameType;
    public List<RemoteTick>? RemoteTicks;

    /// <summary>The time of the last tick that had been received before the battle was created.</summary>
    public long ReconnectTime;

    public float DesiredBufferSize;
    public bool IsGuildChallenge;
    public SinglePlayerType SinglePlayerType;
    public string? BattlegroundName;
    public Protocol.ChestInfo? WinChestInfo;
    public int WinRating;
    public int LoseRating;
    public int WinRatingOvertime;
    public int LoseRatingOvertime;
    public int WinGold;

    /// <summary>The gold that the player could still earn on that day when the battle began.</summary>
    public int GoldCap;

    public BattleInitializationData(
        string id, BattleType gameType, PlayerInitializationData? leftPlayer, PlayerInitializationData? rightPlayer,
        BattleMechanicsSettings settings, List<RemoteTick>? remoteTicks, float desiredBufferSize, bool isGuildChallenge)
    {
        Id = id;
        GameType = gameType;
        LeftPlayer = leftPlayer;
        RightPlayer = rightPlayer;
        Settings = settings;
        RemoteTicks = remoteTicks;
        ReconnectTime = remoteTicks is { Count: > 0 } ? remoteTicks[^1].time : 0;
        DesiredBufferSize = desiredBufferSize;
        IsGuildChallenge = isGuildChallenge;
    }

    public bool IsReplay => GameType == BattleType.SpectateBattle;
    public bool IsReplayOfGuildChallenge => IsReplay && IsGuildChallenge;
    public bool IsMultiplayer => GameType == BattleType.Multiplayer;
    public bool IsTutorial => SinglePlayerType == SinglePlayerType.TutorialNormal;
    public bool IsPractice => SinglePlayerType == SinglePlayerType.Practice;

    public bool IsLiveEventBattle => GameType == BattleType.LiveEventBattle
        || LeftPlayer is { IsLiveEventBattle: true } || RightPlayer is { IsLiveEventBattle: true };

    public bool HasRewards => (IsMultiplayer || IsTutorial) && !IsLiveEventBattle;

    public PlayerInitializationData? GetPlayerData(CreepOwner owner) =>
        owner == CreepOwner.LeftPlayer ? LeftPlayer : RightPlayer;
}

public static class GameTypeExtensions
{
    public static bool IsOffline(this BattleType type) => type is BattleType.SinglePlayer or BattleType.SpectateBattle;

    public static bool IsOnline(this BattleType type) =>
        type is BattleType.Multiplayer or BattleType.Challenge or BattleType.GuildChallenge or BattleType.LiveEventBattle;
}
