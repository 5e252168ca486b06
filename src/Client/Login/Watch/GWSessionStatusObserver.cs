using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Watches the game world's session after the login. When it ends, the player logs in anew: without a word right after the
/// program has slept, else after a message that stays until it is confirmed.
/// </summary>
public class GWSessionStatusObserver : AddonEventDispatcher<NGroup>
{
    private static readonly TimeSpan SilenceAfterSleep = TimeSpan.FromSeconds(1);

    /// <summary>A logout forgets all sessions, so this one is kept until the end.</summary>
    private Session? watched;
    private SessionEndedPopup? popup;
    private ITimerInfo? patience;

    protected override void EngineStart()
    {
        watched = SessionZl.GameworldServer;
        if (!watched.IsConnected)
        {
            OnSessionEnded();
            return;
        }
        watched.SubscribeForSessionEvents(OnGWSessionEvent);
        SafeSubscribe(Navigation.Instance, NavigationZL.BeforeLogout, StopWatchingSession);
        SafeSubscribe(NEngineEvents.ApplicationEnteredForegroundDelegate, 0, OnEnterForeground);
        Window.MinimisedChanged += OnMinimisedChanged;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Window.MinimisedChanged -= OnMinimisedChanged;
        StopWatchingSession();
    }

    /// <summary>A logout ends the session before this object is gone.</summary>
    private void StopWatchingSession()
    {
        NTimer.TerminateAndClear(ref patience);
        watched?.UnubscribeFromSessionEvents(OnGWSessionEvent);
    }

    /// <summary>A session that outlives its line goes on by itself, but not for ever.</summary>
    private void OnGWSessionEvent(SessionEventCode eventCode, object? context)
    {
        if (eventCode == SessionEventCode.Disconnected)
            OnSessionEnded();
        else if (eventCode == SessionEventCode.ServerConnected)
            NTimer.TerminateAndClear(ref patience);
        else if (eventCode == SessionEventCode.ServerDisconnected)
            patience ??= NTimer.Start(SessionZl.LongestBreak.TotalSeconds, watched!.Disconnect);
    }

    private void OnSessionEnded()
    {
        StopWatchingSession();
        if (!NApplication.IsPlaying)
            return;
        if (NEngineEvents.LastApplicationEnteredBackgroundTime != DateTime.MinValue
            && NEngineEvents.LastApplicationEnteredForegroundTime + SilenceAfterSleep > NTime.UtcNow)
        {
            NavigationZL.Instance.Logout(false, false);
            return;
        }
        popup = SessionEndedPopup.Show();
        // A scene that was already on its way takes the message with it.
        SafeSubscribe(Navigation.Instance, Navigation.SceneLoaded, () => MainThreadInvoker.InvokeOnNextUpdate(ShowAgain));
    }

    private void ShowAgain()
    {
        if (this.Alive() && !popup.Alive())
            popup = SessionEndedPopup.Show();
    }

    private void OnEnterForeground()
    {
        var minutes = ServerCommunicationSettings.Instance[ServerType.Gameworld].SessionLength;
        if (NEngineEvents.LastApplicationEnteredBackgroundTime.AddMinutes(minutes) < NTime.UtcNow)
            watched!.Disconnect();
        else
            MainThreadInvoker.InvokeOnNextUpdate(FollowDeepLink);
    }

    /// <summary>The session has gone on meanwhile.</summary>
    private static void OnMinimisedChanged()
    {
        if (!Window.IsMinimised)
            MainThreadInvoker.InvokeOnNextUpdate(FollowDeepLink);
    }

    private static void FollowDeepLink()
    {
        if (DeepLinkManager.Instance.GetAndClearPath() is "MainScreen" or "TutorialScreen"
            && !BattleModel.Instance.IsActiveBattle)
        {
            NavigationZL.Instance.LoadMainScene();
        }
    }
}
