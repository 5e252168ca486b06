namespace Gloamcraft.Framework;

/// <summary>Downloads the list of all content.</summary>
public static partial class CdnManifestFetcher
{
    [Shell] public static bool IsDone => true;
    [Shell] public static bool HasFailed => false;

    /// <summary>Failed downloads since the last reset, which is the caller's.</summary>
    public static int TryCount { get; set; }

    /// <summary>Does nothing while a download runs or when it is done.</summary>
    [Shell]
    public static void Fetch()
    {
    }
}
