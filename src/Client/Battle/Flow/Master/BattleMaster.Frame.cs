using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// Handles messages from the server and the other player during a battle.
public sealed partial class BattleMaster
{
    private bool serializationFailed;

    public void Tick(float nonDeterministicDt)
    {
        shown.Update(nonDeterministicDt);
        if (ServerDeclaredWinner != CreepOwner.UndefinedCreepOwner && Timeline is { TickProvider.HasQueuedTicks: false }
            && Simulator is { BattleHasEnded: false } simulator)
        {
            simulator.Controller.KillWizard(CreepOwnerUtil.GetOpposite(ServerDeclaredWinner));
        }
    }

    private void OnTicked(BattleSimulator simulator, Tick tick)
    {
        IsOutOfSync = !tick.CurrentStateConsistent;
        RunOutOfSyncCheckIfNeeded(simulator);
    }

    /// <summary>Only needed while another peer computes the same battle.</summary>
    private void RunOutOfSyncCheckIfNeeded(BattleSimulator simulator)
    {
        if (simulator.IsSpectating || simulator.OpponentPlayer is AIWizardPlayer || simulator.ReconnectMode
            || serializationFailed
            || simulator.NumberOfTicksDone % BattleLogicSerialization.NuberOfTicksToSkipWhenCheckingForOutOfSync != 0)
        {
            return;
        }
        try
        {
            Serializator!.Tick();
        }
        catch (Exception error)
        {
            serializationFailed = true;
            NLog.FatalError("Exception during battle logic serialization.", error);
        }
    }
}
