namespace Gloamcraft.Battle;

/// <summary>Checks after every tick whether a side has lost.</summary>
public abstract class WinningCondition
{
    public BattleSimulator Simulator { get; set; }

    public abstract bool CheckCondition(out CreepOwner winner);
}

/// <summary>True once the wizard of one side is dead.</summary>
public sealed class WizardHealthWinningCondition : WinningCondition
{
    private readonly CreepOwner owner;

    public WizardHealthWinningCondition(CreepOwner owner, BattleSimulator simulator)
    {
        this.owner = owner;
        Simulator = simulator;
    }

    public override bool CheckCondition(out CreepOwner winner)
    {
        var fallen = Simulator.Controller.GetWizard(owner) is { } wizard && wizard.CurrentHealth <= NFloat.Zero;
        winner = fallen ? CreepOwnerUtil.GetOpposite(owner) : CreepOwner.UndefinedCreepOwner;
        return fallen;
    }
}
