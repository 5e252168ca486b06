namespace Gloamcraft.Protocol;

/// <summary>The codes of the analytics server.</summary>
public static class HandlerCodeAnalytics
{
    public const int Track = 12000;
    public const int TimeStampRequest = 12001;
    public const int TrackBatch = 12002;
}
