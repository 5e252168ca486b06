using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// Forwards the state changes of the simulation to the rest of the game. Each is reported once per battle.
public sealed partial class BattleMaster : BattleStateListener
{
    void BattleStateListener.BattleInitialized() => Dispatch(BattleEvents.BattleInitialized);

    void BattleStateListener.BattleStarted()
    {
        Services.PerformanceRecorder.Mark("Battle");
        Dispatch(BattleEvents.BattleStarted);
    }

    void BattleStateListener.BattleEnded(CreepOwner winner)
    {
        var simulator = Simulator!;
        var result = new BattleEndArgs(simulator, winner);
        // An offline battle must not report the connection statistics of an earlier online battle.
        if (simulator.BattleData.GameType.IsOnline())
            AnalyticsZlTracker.BattleConnectionStats(result.BattleId);
        BattleModel.Instance.NotifyBattleFinished(result);
        Dispatch(BattleEvents.BattleEnded, result);
        Timeline!.OnBattleEnded(winner);
        shown.End(result);
        simulator.Controller.BattleTracker.TrackBattleEnd(winner);
        PlayFinalVoiceLine(simulator, result.UserIsWinner);
    }

    private void PlayFinalVoiceLine(BattleSimulator simulator, bool won)
    {
        if (simulator.BattleData.GetPlayerData(simulator.UserPlayerOwner) is not { } user)
            return;
        var speaker = ViewController?.GetWizard(simulator.UserPlayerOwner).OrNull()?.SceneObject;
        (won ? AudioEvents.VOWizardWon : AudioEvents.VOWizardDeath).Post(user.WizardType, speaker);
    }
}
