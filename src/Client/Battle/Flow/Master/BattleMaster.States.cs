using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// The simulation's changes of state, as the rest of the game hears of them. Each comes once in a battle.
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
        // What the link to the server was like in an earlier battle is no news of this one.
        if (simulator.BattleData.GameType.IsOnline())
            AnalyticsZlTracker.BattleConnectionStats(result.BattleId);
        BattleModel.Instance.NotifyBattleFinished(result);
        Dispatch(BattleEvents.BattleEnded, result);
        Timeline!.OnBattleEnded(winner);
        shown.End(result);
        simulator.Controller.BattleTracker.TrackBattleEnd(winner);
        SpeakLastWords(simulator, result.UserIsWinner);
    }

    private void SpeakLastWords(BattleSimulator simulator, bool won)
    {
        if (simulator.BattleData.GetPlayerData(simulator.UserPlayerOwner) is not { } user)
            return;
        var speaker = ViewController?.GetWizard(simulator.UserPlayerOwner).OrNull()?.SceneObject;
        (won ? AudioEvents.VOWizardWon : AudioEvents.VOWizardDeath).Post(user.WizardType, speaker);
    }
}
