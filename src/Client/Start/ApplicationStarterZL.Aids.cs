using System.IO;

namespace Gloamcraft.Client;

// Tools for content developers. They are not part of the normal startup.
public sealed partial class ApplicationStarterZL
{
    /// <summary>Deletes all downloaded files, so that the sounds are downloaded again too.</summary>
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

    /// <summary>
    /// A handler for <see cref="AssetBundleWrapper.OnTryLoadBundle"/>. It reports bundles that the first battles would have
    /// to download.
    /// </summary>
    public static void OnTryLoadBundle(string name)
    {
        if (name != "game_mechanics" && !AssetBundleManager.Paths.IsEmbedded(name)
            && !TutorialsModel.Instance.AreAllTutorialBattlesFinished)
        {
            NLog.FatalError($"Trying to load NFTUE bundle {name} during FTUE");
        }
    }
}
