namespace Gloamcraft.Battle;

/// <summary>
/// The application around a battle. In a battle without a host, such as one in the validator, these members do nothing.
/// </summary>
public interface IBattleHost
{
    /// <summary>The dispatcher to which battle events bubble up.</summary>
    IEventDispatcher? EventDispatcher => null;

    /// <summary>The simulator that is shown on screen, or null.</summary>
    BattleSimulator? Simulator => null;

    /// <summary>True while a recorded battle is replayed.</summary>
    bool IsSpectating => false;

    /// <summary>The recorded winner of the battle that is replayed.</summary>
    CreepOwner? RecordedWinner => null;

    /// <summary>True when the two sides are drawn with left and right swapped.</summary>
    bool SwapPlayers => false;

    CreepOwner UserPlayerOwner => CreepOwner.UndefinedCreepOwner;

    /// <summary>The position of the current frame between the last two ticks, from 0 to 1.</summary>
    float Interpolation => 0;

    void SignalBattleChatReceived(CreepOwner owner, int emoteId)
    {
    }

    /// <summary>Tells the local player why a cast was refused.</summary>
    void ShowToast(string text)
    {
    }
}
