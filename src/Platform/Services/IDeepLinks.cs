namespace Gloamcraft.Platform;

/// <summary>Knows how the program was opened.</summary>
public interface IDeepLinks
{
    /// <summary>The link with which the program was opened, or an empty text.</summary>
    string Link { get; }

    /// <summary>The parameters of the marketing campaign that led to the installation, as JSON.</summary>
    string CampaignValues { get; }
}

internal sealed class StartLink : IDeepLinks
{
    public string Link => Host.Options.Link;

    public string CampaignValues => "{}";
}
