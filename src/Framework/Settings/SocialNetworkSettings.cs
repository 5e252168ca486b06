namespace Gloamcraft.Framework;

/// <summary>The social networks' names and ids.</summary>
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

    /// <summary>The platform's id for each of the game's achievements.</summary>
    public Dictionary<string, string> AchievementIds { get; protected set; } = [];
    public string? FbAppPageId { get; protected set; }

    /// <summary>Whether posts to a player's wall go through the network's own window.</summary>
    public bool UsePostToWallPopups { get; protected set; }
    public List<SocialService>? SocialServicesList { get; set; }
}

public class SocialService
{
    public string? Name { get; set; }
    public string? URL { get; set; }
}
