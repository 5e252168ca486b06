namespace Gloamcraft.Framework;

/// <summary>A file that is read as bytes, such as a sound bank.</summary>
public sealed class RawFileConfig
{
    public string Name = "";

    /// <summary>Below the folder of raw files; its key everywhere.</summary>
    public string Path = "";

    /// <summary>Part of the content for the first run.</summary>
    public bool IsEmbedded;

    public string Type = "";
}
