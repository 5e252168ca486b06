using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows a recorded battle.</summary>
public sealed class ReplayBattleStarter(GetReplayResponse replay) : OfflineBattleStarter(Prepare(replay))
{
    public GetReplayResponse ReplayData => replay;

    protected override void OnWaitingForOpponentSceneLoaded(WaitingForOpponentPopup popup)
    {
        base.OnWaitingForOpponentSceneLoaded(popup);
        // There is no search that could be cancelled.
        popup.HideAndDisableBackButton();
        NotifyMatchmakingDone();
    }

    protected override void OnBattleStarting()
    {
        base.OnBattleStarting();
        new QuestEvent(UserEventType.WatchedReplay, 1).UpdateQuest(true);
        AnalyticsZlTracker.ReplayBattleStart(BattleData.Id);
    }

    /// <summary>For a battle of the player, the replay uses the arena in which it took place.</summary>
    protected override void UpdateBattleGround()
    {
        var own = BattleData.LeftPlayer.IsUser() ? BattleData.LeftPlayer : BattleData.RightPlayer;
        if (own.IsUser() && own!.UserInfo is UserInfo then)
            BattleData.BattlegroundName = BattlegroundOf(then.ArenaLevel);
        else
            base.UpdateBattleGround();
    }

    protected override void OnBattleFinished(BattleEndArgs result) =>
        AnalyticsZlTracker.ReplayBattleEnd(BattleData.Id, result.Simulator!.CurrentGameTimeMilliseconds);

    private static BattleInitializationData Prepare(GetReplayResponse replay)
    {
        if (replay.battleHistoryInfo is not { leftPlayer: { } left, rightPlayer: { } right } history)
            throw new ArgumentException("The recording lacks a side.", nameof(replay));
        return new BattleInitializationData(
            history.battleId ?? "", BattleType.SpectateBattle, BattleStarterUtility.CreatePlayerData(left),
            BattleStarterUtility.CreatePlayerData(right), BattleStarterUtility.OnlineSettings, replay.allTicks, 0, false);
    }
}
