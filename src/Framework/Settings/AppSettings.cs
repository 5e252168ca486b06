namespace Gloamcraft.Framework;

/// <summary>Properties of the application that the settings documents don't change.</summary>
public class AppSettings : GenericSingleton<AppSettings>
{
    public bool UseDummyLogin = true;

    /// <summary>Whether a guest is identified by <see cref="DummyDeviceId"/> instead of the device's own id.</summary>
    public bool UseDummyDeviceId;
    public long DummyDeviceId;

    /// <summary>Whether the general settings are loaded again at each login.</summary>
    public bool LoadDynamicSettings;
    public int GameId;
    public string BotFacebookId = "";
    public string BotFacebookTPId = "";
    public List<string> DummyFriends = [];
    public List<string> DummyNonPlayingFriends = [];

    public string? SupportUrl { get; set; }
    public string? GcmSenderId { get; protected set; }

    /// <summary>Whether the program may start with stored settings when the settings server can't be reached.</summary>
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
