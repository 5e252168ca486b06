using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Framework;

/// <summary>Members that also work on a missing address.</summary>
public static class UrlExtensions
{
    [return: NotNullIfNotNull(nameof(url))]
    public static string? GetUrl(this Url? url) => url?.URL;

    public static bool IsNullOrWhiteSpace([NotNullWhen(false)] this Url? url) => string.IsNullOrWhiteSpace(url.GetUrl());
}
