using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Observes the game world session after the login. When it ends, the player has to log in again. This happens without a
/// message if the program was in the background, and otherwise after the player has confirmed a message.
/// </summary>
public class GWSessionStatusObserver : AddonEventDispatcher<NGroup>
{
    private const double SecondsBetweenChecks = 1;
    private static readonly TimeSpan SilenceAfterSleep = TimeSpan.FromSeconds(1);

    /// <summary>This reference is kept until the end, because a logout discards all sessions.</summary>
    private Session? watched;
    private SessionEndedPopup? popup;
    private ITimerInfo? reconnectTimeout;
    private ITimerInfo? popupCheck;

    protected override void EngineStart()
    {
        // The player has logged out while the menu was loading. The login opens next.
        if (!LoginModel.Instance.IsLoggedIn)
            return;
        watched = SessionZl.GameworldServer;
        SafeSubscribe(Navigation.Instance, NavigationZL.BeforeLogout, StopWatchingSession);
        // The session can end at any time on another thread, so its state is read after the subscription.
        watched.SubscribeForSessionEvents(OnGWSessionEvent);
        if (!watched.IsConnected)
        {
            OnSessionEnded();
            return;
        }
        SafeSubscribe(NEngineEvents.ApplicationEnteredForegroundDelegate, 0, OnEnterForeground);
        Window.MinimisedChanged += OnMinimisedChanged;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Window.MinimisedChanged -= OnMinimisedChanged;
        StopWatchingSession();
    }

    /// <summary>A logout ends the session before this object is destroyed, so the observation must stop earlier.</summary>
    private void StopWatchingSession()
    {
        NTimer.TerminateAndClear(ref reconnectTimeout);
        NTimer.TerminateAndClear(ref popupCheck);
        watched?.UnubscribeFromSessionEvents(OnGWSessionEvent);
    }

    /// <summary>A session can survive a lost connection, but only for a limited time.</summary>
    private void OnGWSessionEvent(SessionEventCode eventCode, object? context)
    {
        if (eventCode == SessionEventCode.Disconnected)
            OnSessionEnded();
        else if (eventCode == SessionEventCode.ServerConnected)
            NTimer.TerminateAndClear(ref reconnectTimeout);
        else if (eventCode == SessionEventCode.ServerDisconnected)
            reconnectTimeout ??= NTimer.Start(SessionZl.LongestBreak.TotalSeconds, watched!.Disconnect);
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
        // If a change of scene was already in progress, it closes the message, so the message is shown again.
        SafeSubscribe(Navigation.Instance, Navigation.SceneLoaded, () => MainThreadInvoker.InvokeOnNextUpdate(ShowAgain));
        // The same applies if something else closes it, because no server answers the player anymore.
        popupCheck = NTimer.Repeat(SecondsBetweenChecks, ShowAgain);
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

    /// <summary>The session has continued in the meantime.</summary>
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
