using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Shows a message while a server cannot be reached, or while the player waits for its answer. It stays above all scenes until
/// the logout.
/// </summary>
public sealed class NetworkProblems : GWSessionStatusObserver
{
    private static readonly TimeSpan StartBattleGracePeriod = TimeSpan.FromSeconds(1);

    /// <summary>Without this delay, the message would flash at each short break and each usual request.</summary>
    private static readonly TimeSpan MessageDelay = TimeSpan.FromSeconds(1);

    [Authored(Required = true)] private NComponent? networkProblemsIndicator;
    private ITimerInfo? updateRepeat;
    private Session? gameworld;
    private Session? battleServer;
    private DateTime? lostSince, chestOpenSince;

    private bool IsLost => gameworld is { IsConnected: true, IsServerConnected: false }
        || battleServer is { IsConnected: true, IsServerConnected: false };

    private bool IsLostForLong =>
        TutorialsModel.Instance.AreAllTutorialBattlesFinished && NTime.UtcNow - lostSince > MessageDelay;

    /// <summary>Some chests open by themselves, so their requests belong to no click.</summary>
    private bool IsPlayerWaiting =>
        gameworld!.KeepsPlayerWaiting(MessageDelay) || NTime.UtcNow - chestOpenSince > MessageDelay;

    protected override void EngineStart()
    {
        gameworld = SessionZl.GameworldServer;
        battleServer = SessionZl.BattleServer;
        base.EngineStart();
        SafeSubscribe(Navigation.Instance, NavigationZL.BeforeLogout, OnLogout);
        var interval = ServerCommunicationSettings.Instance[ServerTypeZL.WizardBattleServer].UDPPingInterval;
        updateRepeat = NTimer.Repeat(interval / 1000.0, Refresh);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        NTimer.TerminateAndClear(ref updateRepeat);
    }

    private void OnLogout() => SceneObject.Destroy();

    private void Refresh()
    {
        lostSince = IsLost ? lostSince ?? NTime.UtcNow : null;
        chestOpenSince =
            PopupManager.Instance.TopPopupAddon is ChestPopup { AwaitsRewards: true } ? chestOpenSince ?? NTime.UtcNow : null;
        networkProblemsIndicator.OrNull()?.Visible = IsPlayerWaiting
            || (BattleModel.Instance.IsActiveBattle ? IsBattleInterrupted() : IsLostForLong);
    }

    private bool IsBattleInterrupted()
    {
        if (BattleMaster.Instance.Simulator is not { BattleHasStarted: true, BattleHasEnded: false })
            return false;
        if (BattleMaster.Instance.Timeline!.TickProvider is not OnlineTickProvider ticks)
            return IsLostForLong;
        var lost = ServerCommunicationSettings.Instance[ServerTypeZL.WizardBattleServer].UDPConnectionLostInterval;
        return ticks.LastReceivedTickTime - ticks.InitializedTime > StartBattleGracePeriod
            && NTime.UtcNow - ticks.LastReceivedTickTime > TimeSpan.FromMilliseconds(lost);
    }
}
