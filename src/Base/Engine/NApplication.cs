namespace Gloamcraft.Base;

/// <summary>
/// Properties of the application that any thread may read. They belong to the current host, because tests start several hosts in
/// one process.
/// </summary>
public static class NApplication
{
    public const bool IsEditor = false;
    public const bool IsBatchMode = false;

    public static bool IsPlaying => EngineAccess.Application.IsPlaying;
    public static string DataPath => EngineAccess.Application.DataPath;
    public static string StreamingAssetsPath => EngineAccess.Application.StreamingAssetsPath;
    public static string PersistentDataPath => EngineAccess.Application.PersistentDataPath;
    public static string TemporaryCachePath => EngineAccess.Application.TemporaryCachePath;
}
