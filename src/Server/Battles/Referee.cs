using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The result of a simulated battle: its winner, its ticks up to the end, and the quest events of each side.</summary>
internal sealed record Verdict(
    CreepOwner Winner, bool WasOvertime, List<RemoteTick> Ticks, Dictionary<CreepOwner, List<QuestEvent>> QuestProgress);

/// <summary>Simulates a recorded battle.</summary>
internal static class Referee
{
    private const int LongestBattle = 20 * 60 * 1000 / OnlineBattle.TickSize;

    /// <param name="playOn">Whether to continue without the players after the end of the recording.</param>
    public static Verdict Judge(BattleInfo info, List<RemoteTick> ticks, SettingsProvider mechanics, bool playOn)
    {
        SettingsProvider.UseOnThisThread(mechanics);
        try
        {
            var rules = mechanics.OnlineBattleSettings ?? throw new InvalidOperationException("There are no rules of battle.");
            var data = new BattleInitializationData(
                info.id!, info.type, Side(info.leftPlayer!, rules), Side(info.rightPlayer!, rules), rules, null, 0, false);
            var quests = new QuestCount();
            var battle = new BattleSimulator(data, quests, services: new BattleServices { Events = quests });
            rules.MapSettings!.InstantiateAll(battle);
            var played = new List<RemoteTick>();
            while (played.Count < (playOn ? LongestBattle : ticks.Count) && !battle.BattleHasEnded)
            {
                played.Add(played.Count < ticks.Count ? ticks[played.Count] : EmptyTick(played.Count));
                Play(battle, played[^1]);
            }
            return new Verdict(battle.Controller.Winner, battle.Controller.OvertimeModel.IsInOvertime, played, quests.Progress);
        }
        finally
        {
            SettingsProvider.UseOnThisThread(null);
        }
    }

    private static RemoteTick EmptyTick(int index) =>
        new() { time = index * (long)OnlineBattle.TickSize, tickSize = OnlineBattle.TickSize };

    private static void Play(BattleSimulator battle, RemoteTick tick)
    {
        battle.Tick(Tick.LockStepTick(tick));
        for (var step = 1; step < Tick.DiscreteTicksInLockStepTick && !battle.BattleHasEnded; step++)
            battle.Tick(Tick.FillerTick(tick, step));
    }

    /// <summary>
    /// A player's actions are in the ticks. Bots whose decisions every client computes itself must be simulated here, too.
    /// </summary>
    private static PlayerInitializationData Side(BattleParticipantInfo participant, BattleMechanicsSettings rules)
    {
        var side = new PlayerInitializationData(participant, rules);
        if (!side.IsBot || SettingsProvider.DefaultProvider.GeneralBattleSettings is not { BrainDeterministic: true })
            side.PlayerType = WizardPlayerType.Simulator;
        return side;
    }
}
