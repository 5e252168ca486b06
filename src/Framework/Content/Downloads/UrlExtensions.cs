using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Framework;

/// <summary>What may be asked of an address that is missing.</summary>
public static class UrlExtensions
{
    [return: NotNullIfNotNull(nameof(url))]
    public static string? GetUrl(this Url? url) => url?.URL;

    public static bool IsNullOrWhiteSpace([NotNullWhen(false)] this Url? url) => string.IsNullOrWhiteSpace(url.GetUrl());
}
