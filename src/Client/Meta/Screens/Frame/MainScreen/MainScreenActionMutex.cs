namespace Gloamcraft.Client;

/// <summary>
/// Lets one action of the main screen run at a time: a chest's opening, a search for a battle, a jump to the shop.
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

    /// <summary>Anybody may call it, also late: a tutorial that ends, a screen that has faded away. So it ends no hold.</summary>
    public void Release() => isTaken = false;

    /// <summary>Takes it, or takes it over, until the returned action is called.</summary>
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
