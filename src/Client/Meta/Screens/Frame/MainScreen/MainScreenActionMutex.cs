namespace Gloamcraft.Client;

/// <summary>
/// Lets one action of the main screen run at a time: a chest's opening, a search for a battle, a jump to the shop.
/// </summary>
public sealed class MainScreenActionMutex : PseudoSingleton<MainScreenActionMutex>
{
    public bool CanAcquireMutex { get; private set; } = true;

    public bool TryAcquireMutex()
    {
        var available = CanAcquireMutex;
        CanAcquireMutex = false;
        return available;
    }

    public void Release() => CanAcquireMutex = true;
}
