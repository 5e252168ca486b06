using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.IO;

namespace Gloamcraft.Framework;

/// <summary>
/// The cache of downloaded files, by address and version. The cache trusts every file that exists, so files must be complete when
/// they appear.
/// </summary>
public static class NCache
{
    public const string DownloadedFilesFolderName = "Cached files";

    public static string CacheFolderAbsolutePath => NApplication.PersistentDataPath;

    /// <summary>Returns null when the address is not absolute. The query is ignored.</summary>
    public static string? UrlToRelativeCachePath(string url, int version)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address))
            return null;
        var path = address.AbsolutePath;
        if (address.IsFile && Path.GetPathRoot(address.LocalPath)?.Length > 1)
            path = Path.DirectorySeparatorChar + path.Replace(":", "");
        var prefix = DownloadedFilesFolderName;
        if (address.Host.Length > 0)
            prefix += Path.DirectorySeparatorChar + address.Host;
        var file = version.ToString(CultureInfo.InvariantCulture) + Path.GetExtension(address.AbsolutePath);
        // An address must not point to a place outside the cache folder.
        return (prefix + path).Split('/', '\\').Contains("..") ? null : Path.Combine(prefix + path, file);
    }

    public static string? UrlToAbsoluteCachePath(string url, int version) =>
        UrlToRelativeCachePath(url, version) is { } path ? RelativeCachePathToAbsolute(path) : null;

    public static string RelativeCachePathToAbsolute(string path) => Path.Combine(CacheFolderAbsolutePath, path);

    public static bool IsCached(string path) => File.Exists(RelativeCachePathToAbsolute(path));

    public static bool IsCachedURL(string url, int version) => UrlToRelativeCachePath(url, version) is { } path && IsCached(path);

    public static void Write(byte[] bytes, string? path)
    {
        ArgumentNullException.ThrowIfNull(bytes);
        using var file = new PendingFile(Locate(path));
        file.Stream.Write(bytes);
        file.Commit();
    }

    public static void WriteURL(byte[] bytes, string url, int version) => Write(bytes, UrlToRelativeCachePath(url, version));

    public static bool TryWrite(byte[] bytes, string? path) => Try(() => Write(bytes, path));

    public static bool TryWriteURL(byte[] bytes, string url, int version) =>
        TryWrite(bytes, UrlToRelativeCachePath(url, version));

    /// <summary>Returns null when the file doesn't exist.</summary>
    public static byte[]? Read(string? path) => File.Exists(Locate(path)) ? File.ReadAllBytes(Locate(path)) : null;

    public static byte[]? ReadURL(string url, int version) => Read(UrlToRelativeCachePath(url, version));

    public static bool TryRead(string? path, [NotNullWhen(true)] out byte[]? bytes)
    {
        byte[]? read = null;
        Try(() => read = Read(path));
        return (bytes = read) != null;
    }

    public static bool TryReadURL(string url, int version, [NotNullWhen(true)] out byte[]? bytes) =>
        TryRead(UrlToRelativeCachePath(url, version), out bytes);

    public static bool Delete(string? path)
    {
        var file = Locate(path);
        if (File.Exists(file))
            File.Delete(file);
        return true;
    }

    public static bool DeleteURL(string url, int version) => Delete(UrlToRelativeCachePath(url, version));

    public static bool TryDelete(string? path) => Try(() => Delete(path));

    public static bool TryDeleteURL(string url, int version) => TryDelete(UrlToRelativeCachePath(url, version));

    /// <summary>
    /// Deletes files that have changed since they were written, so that they are downloaded again. Returns whether there were
    /// any.
    /// </summary>
    public static bool DropDamagedFiles() =>
        CacheChecksums.DropDamagedFiles(RelativeCachePathToAbsolute(DownloadedFilesFolderName))
        | CacheChecksums.DropDamagedFiles(CompressedBundles.Root);

    /// <summary>
    /// Returns the highest cached version in the given range. The pattern contains {0} in place of the version.
    /// </summary>
    public static int? GetLatestVersion(string urlPattern, int newestVersion, int oldestVersion)
    {
        for (var version = newestVersion; version >= oldestVersion; version--)
        {
            if (IsCachedURL(ContentPaths.WithVersion(urlPattern, version), version))
                return version;
        }
        return null;
    }

    private static string Locate(string? path) => string.IsNullOrEmpty(path)
        ? throw new ArgumentException("Relative file path is null or empty string.")
        : RelativeCachePathToAbsolute(path);

    /// <summary>Runs a file operation. Returns false when the file system refuses.</summary>
    public static bool Try(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception error)
            when (error is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            return false;
        }
    }
}
