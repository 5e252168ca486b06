using System.Text.Json;

namespace Gloamcraft.Client;

/// <summary>Stores the marketing campaign through which the player came until a login has reported it.</summary>
public sealed class UtmParamsNode(LoginManager loginManager) : LoginFlowNode(loginManager)
{
    private static bool reported;

    public TrackingInfo? SourceInfo { get; private set; }

    public void PrepareUtmParams()
    {
        var json = reported ? "" : Services.DeepLinks.CampaignValues;
        if (string.IsNullOrEmpty(json))
            return;
        try
        {
            SourceInfo = SettingsDocument.Read<TrackingInfo>(json);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            SourceInfo = null;
            logger.FatalError($"Cannot parse utm tags (JSON = {json})", error);
        }
    }

    public void ClearUtmInfo()
    {
        reported = true;
        SourceInfo = null;
        DeepLinkManager.Instance.CleanUtmValues();
    }

    /// <summary>The property names match the parameters of campaign links.</summary>
    public sealed class TrackingInfo
    {
        public string? utm_source { get; set; }
        public string? utm_medium { get; set; }
        public string? utm_campaign { get; set; }
        public string? viral_id { get; set; }
    }
}
