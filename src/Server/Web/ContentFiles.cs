using System.IO;

namespace Gloamcraft.Server;

/// <summary>Serves downloadable content: packed content, vocabularies and pictures.</summary>
[StoredAs("ContentFiles")]
internal sealed class ContentFiles : Feature, IWebRoute, IListener<SettingsAsked>
{
    private const string Prefix = "/content/";

    private string Folder => Server.Options.ContentFolder;

    private bool HasContent => Folder.Length > 0 || Server.Options.LooseContent != null;

    public void Handle(SettingsAsked asked)
    {
        if (!asked.IsPayment && HasContent)
            asked.Section("Locations")["CdnAddress"] = Server.WebRoot + Prefix;
    }

    /// <summary>
    /// Returns the URL of a content file, or null if no file is given. Don't store it: it changes with the server's port.
    /// </summary>
    public string? AddressOf(string? file) => string.IsNullOrEmpty(file) ? null : Server.WebRoot + Prefix + file;

    public bool Serves(string path) => HasContent && path.StartsWith(Prefix, StringComparison.Ordinal);

    public WebAnswer Answer(WebCall call)
    {
        var path = call.Path[Prefix.Length..];
        if (OpenPacked(path) is { } file)
            return new WebAnswer([]) { File = file };
        return Server.Options.LooseContent?.Invoke(path) is { } bytes ? new WebAnswer(bytes) : WebAnswer.NotFound;
    }

    /// <summary>Opens a file in the content folder. Paths that lead outside the folder are rejected.</summary>
    private FileStream? OpenPacked(string path)
    {
        if (Folder.Length == 0)
            return null;
        var folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(Folder)) + Path.DirectorySeparatorChar;
        var file = Path.GetFullPath(folder + path);
        return file.StartsWith(folder, StringComparison.Ordinal) && File.Exists(file) ? File.OpenRead(file) : null;
    }
}
