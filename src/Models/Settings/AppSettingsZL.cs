namespace Gloamcraft.Models;

/// <summary>The game's own values.</summary>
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

    /// <summary>The width that the screens are laid out for.</summary>
    public int MadeForWidth { get; protected set; } = Screen.DefaultWidth;

    /// <summary>Before any scaling of what is rendered.</summary>
    public bool IsLargeScreen => FullWidth >= MadeForWidth;

    public bool IsSmallScreen => FullWidth < MadeForWidth;

    private static float FullWidth => (float)Screen.Width / Screen.Height * Screen.FullHeight;
}
