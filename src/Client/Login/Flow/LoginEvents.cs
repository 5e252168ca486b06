namespace Gloamcraft.Client;

/// <summary>The steps of a login. The progress bar has a section for each except the first.</summary>
public enum LoginProgress
{
    ProgressStopped = -1,
    LoadDynamicSettings = 0,
    LoginToSocialNetwork = 1,
    LoginToOveerseer = 2,
    LoginToGameworld = 3,
    DoCustomServerRequest = 4,
    FinishLogin = 5,
}

/// <summary>The reasons for which a login is interrupted. Analytics receives their names.</summary>
public enum LoginInterruptCode
{
    None = 0,
    Other = 1,
    GWOffline = 2,
    GWMaintenance = 3,
    GWUnknown = 4,
    UserBanned = 5,

    /// <summary>The account is in use on another device.</summary>
    ForceLogin = 6,
    GWDisconnect = 7,
    OSDisconnect = 8,
    NoInternetConnection = 9,
    SNInitializationFailed = 10,
    SNLoginFailed = 11,
    RegistrationClosed = 13,
    AppUpdateAvailable = 14,
    AppUpdateForce = 15,
}

/// <summary>The events that the steps of a login raise.</summary>
public static class LoginEvents
{
    public static readonly EventType DynamicSettingsFetched = EventManager.CreateEventType("Dynamic Settings fetched");
    public static readonly EventType UpdateAppSkipped = EventManager.CreateEventType("Update app skipped");
    public static readonly EventType SnManagersInitialized = EventManager.CreateEventType("Social network managers initialized");
    public static readonly EventType LastIdExist = EventManager.CreateEventType("Last id exists");
    public static readonly EventType LastIdDontExist = EventManager.CreateEventType("Last id dont exists");
    public static readonly EventType LoggedInToSocialNetworkAndLoadedUserData =
        EventManager.CreateEventType("Login to social network and load user data");
    public static readonly EventType OSLogin = EventManager.CreateEventType("OS login");
    public static readonly EventType GWLoginDone = EventManager.CreateEventType("GW login done");
    public static readonly EventType LocalizationLoadingFinished = EventManager.CreateEventType("Localization loading finished");
    public static readonly EventType LoginProgressChanged = EventManager.CreateEventType("Login progress changed");
}

public class LoginProgressChangedArgs(IEventDispatcher? target, LoginProgress loginProgress) : EventArgs(target, true, true)
{
    public LoginProgress LoginProgress { get; } = loginProgress;
}
