namespace Gloamcraft.Framework;

/// <summary>The address of a picture on the network. Addresses are compared as text.</summary>
public sealed record Url
{
    public Url(string url) => URL = url ?? throw new ArgumentException("url is null");

    public string URL { get; }

    /// <summary>
    /// The version under which the picture is cached. It never changes, because a new picture gets a new address.
    /// </summary>
    public int Version => 0;

    public string CachingKey => URL;

    public static implicit operator Url?(string? text) => Create(text);

    /// <summary>Returns null when the text is null or empty.</summary>
    public static Url? Create(string? text) => string.IsNullOrEmpty(text) ? null : new(text);

    public override string ToString() => URL;
}
