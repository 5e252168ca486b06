namespace Gloamcraft.Client;

/// <summary>Facts about the application that no settings document changes.</summary>
public class AppSettings : GenericSingleton<AppSettings>
{
    public bool UseDummyLogin = true;

    /// <summary>Whether a guest is known by <see cref="DummyDeviceId"/> in place of the device's own id.</summary>
    public bool UseDummyDeviceId;
    public long DummyDeviceId;

    /// <summary>Whether a login fetches the general settings once more.</summary>
    public bool LoadDynamicSettings;
    public int GameId;
    public string BotFacebookId = "";
    public string BotFacebookTPId = "";
    public List<string> DummyFriends = [];
    public List<string> DummyNonPlayingFriends = [];

    public string? SupportUrl { get; set; }
    public string? GcmSenderId { get; protected set; }

    /// <summary>Whether a start without the settings server may use the document of an earlier one.</summary>
    public bool ShouldCacheDynamicSettings { get; set; } = true;

    public string? LocationCode
    {
        get => ClientInfo.Instance.CountryCode;
        set => ClientInfo.Instance.CountryCode = value;
    }

    public virtual void SetDummyLoginParameters()
    {
    }
}

/// <summary>The game's own values.</summary>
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

    public new static AppSettingsZL? Instance => AppSettings.Instance as AppSettingsZL;

    /// <summary>The width that the screens are laid out for.</summary>
    public int MadeForWidth { get; protected set; } = Screen.DefaultWidth;

    /// <summary>Before any scaling of what is rendered.</summary>
    public bool IsLargeScreen => FullWidth >= MadeForWidth;

    public bool IsSmallScreen => FullWidth < MadeForWidth;

    private static float FullWidth => (float)Screen.Width / Screen.Height * Screen.FullHeight;
}
