using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>Records the web pages that the game wants to open, without opening them.</summary>
internal sealed class RecordedPages : IPages
{
    public List<string> Opened { get; } = [];

    public bool Open(string address)
    {
        Opened.Add(address);
        return true;
    }
}
