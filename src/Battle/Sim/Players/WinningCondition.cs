namespace Gloamcraft.Battle;

/// <summary>Asked after every tick whether a side has lost.</summary>
public abstract class WinningCondition
{
    public BattleSimulator Simulator { get; set; }

    public abstract bool CheckCondition(out CreepOwner winner);
}
