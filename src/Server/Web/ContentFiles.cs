using System.IO;

namespace Gloamcraft.Server;

/// <summary>Gives out the packed content.</summary>
internal sealed class ContentFiles : Feature, IWebRoute, IListener<SettingsAsked>
{
    private const string Prefix = "/content/";

    private string Folder => Server.Options.ContentFolder;

    public void Hear(SettingsAsked asked)
    {
        if (!asked.IsPayment && Folder.Length > 0)
            asked.Section("Locations")["CdnAddress"] = Server.WebRoot + Prefix;
    }

    /// <summary>Where clients find a file of the content, which changes with the server's port. None for none.</summary>
    public string? AddressOf(string? file) => string.IsNullOrEmpty(file) ? null : Server.WebRoot + Prefix + file;

    public bool Serves(string path) => Folder.Length > 0 && path.StartsWith(Prefix, StringComparison.Ordinal);

    /// <summary>Nothing outside the folder, whatever the path says.</summary>
    public WebAnswer Answer(WebCall call)
    {
        string folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(Folder)) + Path.DirectorySeparatorChar;
        string file = Path.GetFullPath(folder + call.Path[Prefix.Length..]);
        return file.StartsWith(folder, StringComparison.Ordinal) && File.Exists(file) ? new WebAnswer(File.ReadAllBytes(file)) : WebAnswer.NotFound;
    }
}
