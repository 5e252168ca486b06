using System.IO;

namespace Gloamcraft.Client;

// For whoever works on the content. The start itself uses neither.
public sealed partial class ApplicationStarterZL
{
    /// <summary>Deletes all that was downloaded, so that the sounds too are fetched anew.</summary>
    public static void InitializeAudioDebug()
    {
        var folder = new DirectoryInfo(NCache.RelativeCachePathToAbsolute(NCache.DownloadedFilesFolderName));
        foreach (var file in folder.Exists ? folder.GetFiles("*", SearchOption.AllDirectories) : [])
        {
            try
            {
                file.Delete();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                EngineLog.Error(error.Message);
            }
        }
    }

    /// <summary>For <see cref="AssetBundleWrapper.OnTryLoadBundle"/>: the first battles must not need a download.</summary>
    public static void OnTryLoadBundle(string name)
    {
        if (name != "game_mechanics" && !AssetBundleManager.Paths.IsEmbedded(name)
            && !TutorialsModel.Instance.AreAllTutorialBattlesFinished)
        {
            NLog.FatalError($"Trying to load NFTUE bundle {name} during FTUE");
        }
    }
}
