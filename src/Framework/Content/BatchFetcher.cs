namespace Gloamcraft.Framework;

/// <summary>Fetches many files as one.</summary>
public partial class BatchFetcher : EventDispatcher
{
    [Shell] public bool IsEverythingCached => true;

    [Shell]
    public void Fetch()
    {
    }
}
