using System.IO;
using System.IO.Compression;

namespace Gloamcraft.Framework;

/// <summary>
/// Downloads of vocabularies. English is downloaded too, because the server's texts may be newer than the shipped ones.
/// </summary>
public partial class NLocalization
{
    public const string LastLocalizationVersionKey = "LastLocalizationVersion";

    /// <summary>Raised with <see cref="LanguageChangedEventArgs"/>.</summary>
    public static readonly EventType LanguageChanged = EventManager.CreateEventType();
    public static readonly EventType LanguageChangeFailed = EventManager.CreateEventType();

    private int lastFileDownloadRequestId;

    /// <summary>
    /// Changes the language, and raises <see cref="LanguageChanged"/> or <see cref="LanguageChangeFailed"/> when it is done. That
    /// may happen before the method returns.
    /// </summary>
    public void ChangeLanguage(LanguageInfo? language, int? oldLanguageId = null)
    {
        if (language == null || language == LanguageInfo.Default || language == LanguageInfo.ShowKeysLang
            || language == CurrentLanguage.LanguageInfo)
        {
            Dispatch(LanguageChanged, new LanguageChangedEventArgs(this, true, oldLanguageId));
        }
        else
        {
            UpdateLocalizationsFromWeb(language, oldLanguageId);
        }
    }

    /// <summary>
    /// Downloads the newest texts of a language, which may be the current one. If several downloads are running, only the last
    /// one counts.
    /// </summary>
    public void UpdateLocalizationsFromWeb(LanguageInfo language, int? oldLanguageId = null)
    {
        var version = NJSBridge.ClientVars.localizationVersion is > 0 and var demanded
            ? demanded
            : Math.Max(VersionSettings.Instance.Localization, Preferences.GetInt(LastLocalizationVersionKey));
        var url = LocationSettings.Instance.GetLocalizationFileUrl(version, language.Code);
        var request = ++lastFileDownloadRequestId;
        DownloadManager.Instance.LoadFromCacheOrDownload(url, (archive, _) =>
        {
            if (request != lastFileDownloadRequestId)
                return;
            if (TryTake(archive, language))
            {
                Preferences.Set(LastLocalizationVersionKey, version);
                NLocalizedLabel.LocalizeAllInstances();
                Dispatch(LanguageChanged, new LanguageChangedEventArgs(this, true, oldLanguageId));
                return;
            }
            // The response may be the login page of a WLAN. If it stayed in the cache, it would replace the texts until the next
            // version.
            NCache.TryDeleteURL(url, version);
            Dispatch(LanguageChangeFailed);
        }, version);
    }

    private bool TryTake(byte[]? archive, LanguageInfo language)
    {
        try
        {
            downloadedLanguage = new Vocabulary(FirstEntryOf(archive), language);
            return true;
        }
        catch (InvalidDataException error)
        {
            EngineLog.Warning("File not loaded correctly. Error message: " + error.Message);
            AnalyticsUtilTracker.LanguageLoadingFailed(error.Message);
            return false;
        }
    }

    private static byte[] FirstEntryOf(byte[]? archive)
    {
        using var zip = archive is { Length: > 0 } ? new ZipArchive(new MemoryStream(archive)) : null;
        using var entry = zip?.Entries is [var first, ..]
            ? first.Open()
            : throw new InvalidDataException("Language not downloaded");
        var bytes = new MemoryStream();
        entry.CopyTo(bytes);
        return bytes.ToArray();
    }

    public sealed class LanguageChangedEventArgs(IEventDispatcher target, bool success, int? oldLanguageId)
        : EventArgs(target, true, true)
    {
        public bool Success => success;
        public int? OldLanguageId => oldLanguageId;
    }
}
