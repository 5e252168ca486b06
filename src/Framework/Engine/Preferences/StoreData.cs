namespace Gloamcraft.Framework;

public enum StoreType
{
    GooglePlay = 0,
    ApplePlayStore = 1,
    Facebook = 2,
}

/// <summary>The app store from which the program was installed, as the servers expect it.</summary>
public class StoreData : GenericSingleton<StoreData>
{
    private const int PhonePlatformId = 1;
    private const int TabletPlatformId = 6;

    public StoreType StoreType { get; set; } = StoreType.GooglePlay;

    public string Name { get; set; } = "GooglePlay";

    public int PlatformId { get; set; } = DeviceInfo.Instance.IsTablet ? TabletPlatformId : PhonePlatformId;

    public string? AppId { get; set; }
}
