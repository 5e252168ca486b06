namespace Gloamcraft.Framework;

public enum StoreType
{
    GooglePlay = 0,
    ApplePlayStore = 1,
    Facebook = 2,
}

/// <summary>The store that the program came from, as the servers want to hear it.</summary>
public class StoreData : GenericSingleton<StoreData>
{
    private const int PhonePlatformId = 1;

    public StoreType StoreType { get; set; } = StoreType.GooglePlay;

    public string Name { get; set; } = "GooglePlay";

    /// <summary>A desktop is no tablet.</summary>
    public int PlatformId { get; set; } = PhonePlatformId;

    public string? AppId { get; set; }
}
