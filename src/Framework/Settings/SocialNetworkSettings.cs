namespace Gloamcraft.Framework;

/// <summary>The names and ids of social networks.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class SocialNetworkSettings : NSettings<SocialNetworkSettings>
{
    public const string Facebook = "Facebook";
    public const string GooglePlus = "GooglePlus";
    public const string GameCenter = "GameCenter";
    public const string Ghost = "Ghost";

    public int LoginVersion { get; protected set; }
    public List<string> SupportedNetworks { get; protected set; } = [Facebook];
    public string PrimaryNetwork { get; protected set; } = Facebook;

    /// <summary>The platform's ids of the game's achievements.</summary>
    public Dictionary<string, string> AchievementIds { get; protected set; } = [];
    public string? FbAppPageId { get; protected set; }

    /// <summary>Whether posts are confirmed in a window of the social network.</summary>
    public bool UsePostToWallPopups { get; protected set; }
    public List<SocialService>? SocialServicesList { get; set; }
}

public class SocialService
{
    public string? Name { get; set; }
    public string? URL { get; set; }
}
