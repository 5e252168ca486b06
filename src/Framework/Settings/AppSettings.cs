namespace Gloamcraft.Framework;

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
