namespace Gloamcraft.Client;

/// <summary>
/// Allows only one action of the main screen at a time, for example opening a chest, searching for a battle or going to the
/// shop.
/// </summary>
public sealed class MainScreenActionMutex : PseudoSingleton<MainScreenActionMutex>
{
    private bool isTaken;
    private int holds;

    public bool CanAcquireMutex => !isTaken && holds == 0;

    public bool TryAcquireMutex()
    {
        var available = CanAcquireMutex;
        isTaken = true;
        return available;
    }

    /// <summary>
    /// May be called at any time, even late, for example by a tutorial that ends. It therefore does not end a lock created by
    /// <see cref="Hold"/>.
    /// </summary>
    public void Release() => isTaken = false;

    /// <summary>Acquires the mutex, or takes it over from the caller. It is held until the returned action is called.</summary>
    public Action Hold()
    {
        holds++;
        return () =>
        {
            holds--;
            Release();
        };
    }
}
