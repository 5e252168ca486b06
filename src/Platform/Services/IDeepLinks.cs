namespace Gloamcraft.Platform;

/// <summary>How the program came to be opened.</summary>
public interface IDeepLinks
{
    /// <summary>The link that opened it; empty without one.</summary>
    string Link { get; }

    /// <summary>What the campaign that led to the installation gives along, as JSON.</summary>
    string CampaignValues { get; }
}

internal sealed class StartLink : IDeepLinks
{
    public string Link => Host.Options.Link;

    public string CampaignValues => "{}";
}
