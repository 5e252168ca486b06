namespace Gloamcraft.Battle;

/// <summary>The game around a battle. A battle without one, as in the validator, calls up into nothing.</summary>
public interface IBattleHost
{
    /// <summary>Where the battle's events bubble to.</summary>
    IEventDispatcher? EventDispatcher => null;

    /// <summary>The simulator that the game shows, or none.</summary>
    BattleSimulator? Simulator => null;

    /// <summary>A recorded battle is replayed.</summary>
    bool IsSpectating => false;

    /// <summary>The recorded winner of the battle that is replayed.</summary>
    CreepOwner? RecordedWinner => null;

    /// <summary>The sides are drawn exchanged.</summary>
    bool SwapPlayers => false;

    CreepOwner UserPlayerOwner => CreepOwner.UndefinedCreepOwner;

    /// <summary>Where between the last two ticks the current frame lies.</summary>
    float Interpolation => 0;

    void SignalBattleChatReceived(CreepOwner owner, int emoteId)
    {
    }

    /// <summary>Tells the local player why a cast was refused.</summary>
    void ShowToast(string text)
    {
    }
}
