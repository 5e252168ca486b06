using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows an icon while a server cannot be reached. It stays above all scenes until the logout.</summary>
public sealed class NetworkProblems : GWSessionStatusObserver
{
    private static readonly TimeSpan StartBattleGracePeriod = TimeSpan.FromSeconds(1);

    [Authored(Required = true)] private NComponent? networkProblemsIndicator;
    private ITimerInfo? updateRepeat;
    private Session? gameworld;
    private Session? battleServer;

    private bool IsVisible
    {
        set
        {
            if (networkProblemsIndicator.Alive())
                networkProblemsIndicator!.Visible = value;
        }
    }

    private bool GameworldIsLost => gameworld is { IsConnected: true, IsServerConnected: false };

    protected override void EngineStart()
    {
        gameworld = SessionZl.GameworldServer;
        battleServer = SessionZl.BattleServer;
        base.EngineStart();
        OnBattleStateChanged();
        SafeSubscribe(Navigation.Instance, NavigationZL.BeforeLogout, OnLogout);
        SafeSubscribe(BattleModel.Instance, BattleModel.GameStateChanged, OnBattleStateChanged);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        StopWatching();
    }

    private void OnLogout() => SceneObject.Destroy();

    private void StopWatching()
    {
        NTimer.TerminateAndClear(ref updateRepeat);
        gameworld?.UnubscribeFromSessionEvents(OnSessionEvent);
        battleServer?.UnubscribeFromSessionEvents(OnSessionEvent);
    }

    private void OnBattleStateChanged()
    {
        StopWatching();
        if (BattleModel.Instance.IsActiveBattle)
        {
            InBattleUpdate();
            var interval = ServerCommunicationSettings.Instance[ServerTypeZL.WizardBattleServer].UDPPingInterval;
            updateRepeat = NTimer.Repeat(interval / 1000.0, InBattleUpdate);
            return;
        }
        OutOfBatteUpdate();
        gameworld!.SubscribeForSessionEvents(OnSessionEvent);
        battleServer!.SubscribeForSessionEvents(OnSessionEvent);
    }

    private void OnSessionEvent(SessionEventCode eventCode, object? context) => OutOfBatteUpdate();

    private void OutOfBatteUpdate() => IsVisible = TutorialsModel.Instance.AreAllTutorialBattlesFinished
        && (GameworldIsLost || battleServer is { IsConnected: true, IsServerConnected: false });

    private void InBattleUpdate()
    {
        // No event is raised when the player leaves the battle, so this is checked here.
        if (!BattleModel.Instance.IsActiveBattle)
        {
            OnBattleStateChanged();
            return;
        }
        if (BattleMaster.Instance.Simulator is not { BattleHasStarted: true, BattleHasEnded: false })
        {
            IsVisible = false;
            return;
        }
        if (BattleMaster.Instance.Timeline!.TickProvider is not OnlineTickProvider ticks)
        {
            IsVisible = TutorialsModel.Instance.AreAllTutorialBattlesFinished && GameworldIsLost;
            return;
        }
        var lost = ServerCommunicationSettings.Instance[ServerTypeZL.WizardBattleServer].UDPConnectionLostInterval;
        IsVisible = ticks.LastReceivedTickTime - ticks.InitializedTime > StartBattleGracePeriod
            && NTime.UtcNow - ticks.LastReceivedTickTime > TimeSpan.FromMilliseconds(lost);
    }
}
