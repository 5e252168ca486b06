using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>Opens no web page, but notes which ones were asked for.</summary>
internal sealed class NotedPages : IPages
{
    public List<string> Opened { get; } = [];

    public bool Open(string address)
    {
        Opened.Add(address);
        return true;
    }
}
