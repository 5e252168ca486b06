namespace Gloamcraft.Platform;

/// <summary>
/// Services of other programs and companies. By default, each is replaced by a simple desktop version. Other implementations can
/// be set at the start.
/// </summary>
public static class Services
{
    public static IPages Pages { get; set; } = new DesktopPages();
    public static IWebView WebView { get; set; } = new BrowserWebView();
    public static IClipboard Clipboard { get; set; } = new DesktopClipboard();
    public static ILocalNotifications LocalNotifications { get; set; } =
        new DesktopNotifications(Tmds.DBus.Protocol.DBusAddress.Session);
    public static INetwork Network { get; set; } = new SystemNetwork();
    public static IPushMessages PushMessages { get; set; } = new NoPushMessages();
    public static IDeepLinks DeepLinks { get; set; } = new StartLink();
    public static IStore Store { get; set; } = new PretendStore();
    public static ISocialNetwork SocialNetwork { get; set; } = new ClosedSocialNetwork();
    public static IPlayerNetwork GamesService { get; set; } = new ClosedPlayerNetwork();
    public static IPlayerNetwork GameCentre { get; set; } = new ClosedPlayerNetwork();
    public static IAttribution Attribution { get; set; } = new LoggedAttribution();
    public static IRemoteTuning RemoteTuning { get; set; } = new LoggedRemoteTuning();
    public static IPerformanceRecorder PerformanceRecorder { get; set; } = new LoggedPerformanceRecorder();
    public static ICrashReporter CrashReporter { get; set; } = new CrashLog();
    public static IMotion Motion { get; set; } = new StillMotion();
    public static IBattery Battery { get; set; } = new UnknownBattery();

    /// <summary>Called when the player quits with the back key.</summary>
    public static Action LeaveProgram { get; set; } = Host.Quit;
}
