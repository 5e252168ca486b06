namespace Gloamcraft.Battle;

/// <summary>The player who uses this client.</summary>
public partial class HumanWizardPlayer(PlayerInitializationData data, BattleSimulator simulator, CreepOwner owner)
    : WizardPlayer(data, simulator, owner)
{
    public override void Toast(string text)
    {
        if (!Simulator.BattleHasEnded)
            Simulator.HostServices.Host.ShowToast(text);
    }
}

/// <summary>The remote opponent.</summary>
public partial class RemoteWizardPlayer(PlayerInitializationData data, BattleSimulator simulator, CreepOwner owner)
    : WizardPlayer(data, simulator, owner)
{
    public override void ApplyImmediateAction(SpellAction action)
    {
        if (action.Card == null)
            return;
        if (Simulator.HostServices.Host.IsSpectating)
            ScheduleAction(action);
        CardPlayScheduled.Dispatch(action);
    }
}

/// <summary>A player whose actions all come from recorded ticks.</summary>
public partial class SimulatorWizardPlayer(PlayerInitializationData data, BattleSimulator simulator, CreepOwner owner)
    : WizardPlayer(data, simulator, owner);
