namespace Gloamcraft.Client;

/// <summary>Releases the mutex of the main screen when its object is destroyed.</summary>
public sealed class MainScreenActionRelease : Component
{
    private bool ignored;

    /// <summary>Prevents the release, because another object continues the action.</summary>
    public void Ignore() => ignored = true;

    protected override void EngineDestroy()
    {
        if (!ignored)
            MainScreenActionMutex.Instance.OrNull()?.Release();
    }
}
