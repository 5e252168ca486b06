namespace Gloamcraft.Client;

/// <summary>Frees the main screen for its next action when the object that the last one opened is gone.</summary>
public sealed class MainScreenActionRelease : Component
{
    private bool ignored;

    /// <summary>The action goes on in another object.</summary>
    public void Ignore() => ignored = true;

    protected override void EngineDestroy()
    {
        if (!ignored)
            MainScreenActionMutex.Instance.OrNull()?.Release();
    }
}
