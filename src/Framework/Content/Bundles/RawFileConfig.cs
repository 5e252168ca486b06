namespace Gloamcraft.Framework;

/// <summary>Describes a file that is read as bytes, such as a sound bank.</summary>
public sealed class RawFileConfig
{
    public string Name = "";

    /// <summary>The path below the folder of raw files. It also serves as the file's key.</summary>
    public string Path = "";

    /// <summary>Whether the file is part of the content that the first run needs.</summary>
    public bool IsEmbedded;

    public string Type = "";
}
