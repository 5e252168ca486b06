namespace Gloamcraft.Framework;

/// <summary>The address of a picture on the network. Two are equal when their texts are.</summary>
public sealed record Url
{
    public Url(string url) => URL = url ?? throw new ArgumentException("url is null");

    public string URL { get; }

    /// <summary>Under which it lies in the cache. A picture has one version only: another picture has another address.</summary>
    public int Version => 0;

    public string CachingKey => URL;

    public static implicit operator Url?(string? text) => Create(text);

    /// <summary>None for a missing or empty text.</summary>
    public static Url? Create(string? text) => string.IsNullOrEmpty(text) ? null : new(text);

    public override string ToString() => URL;
}
