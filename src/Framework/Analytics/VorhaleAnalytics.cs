namespace Gloamcraft.Framework;

/// <summary>Sends what the trackers report.</summary>
public partial class VorhaleAnalytics : GenericSingleton<VorhaleAnalytics>
{
    public long UserId { get; set; }

    [Shell]
    public void StartAnalytics(string? address, int port)
    {
    }
}
