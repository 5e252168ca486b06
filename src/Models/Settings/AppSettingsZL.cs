namespace Gloamcraft.Models;

/// <summary>Application settings specific to this game.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(AppSettings))]
public class AppSettingsZL : AppSettings
{
    public AppSettingsZL()
    {
        GameId = 1;
        DummyDeviceId = -345345;
        SupportUrl = ServerAddresses.SupportUrl;
        LoadDynamicSettings = false;
        ShouldCacheDynamicSettings = false;
    }

    public static new AppSettingsZL? Instance => AppSettings.Instance as AppSettingsZL;

    /// <summary>The screen width for which the layouts are designed.</summary>
    public int MadeForWidth { get; protected set; } = Screen.DefaultWidth;

    /// <summary>Compared before any render scaling.</summary>
    public bool IsLargeScreen => FullWidth >= MadeForWidth;

    public bool IsSmallScreen => FullWidth < MadeForWidth;

    private static float FullWidth => (float)Screen.Width / Screen.Height * Screen.FullHeight;
}
