using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Meets the random player in matches. While the random player's connection is interrupted, this one surrenders, wins, loses,
/// stops responding or leaves. Afterwards, both must know the same winner.
/// </summary>
internal sealed class SecondPlayer(Play play, ConnectionBreaks breaks, int seed)
{
    private enum Plan { Surrender, Win, Lose, StopResponding, Leave }

    /// <summary>
    /// The number of accounts that take turns. The server does not match recent opponents again, and the last battle of an
    /// account may still be running.
    /// </summary>
    private const int Accounts = 20;

    /// <summary>How often the player acts, in seconds.</summary>
    private const double ActPeriod = 0.2;

    /// <summary>The ticks after which the connection breaks, and how much later the player acts at most.</summary>
    private const int MostTicks = 400, MostDelay = 50;

    /// <summary>When a wizard has only so much health left, the battle will probably end during the next break.</summary>
    private const double LowHealth = 0.15;

    /// <summary>How many seconds after the end of the battle and of the break the random player must know the result.</summary>
    private const double TimeToLearn = 30;

    private readonly Random random = new(seed);
    private NetBattler? battler;
    private Plan plan;
    private int matches, ticksUntilBreak, ticksUntilAct;
    private DateTime nextAct;

    /// <summary>When the battle or a break was last in progress.</summary>
    private DateTime lastBusy;

    /// <summary>The number of battles that both players have finished.</summary>
    public int Battles { get; private set; }

    public bool IsInBattle => battler?.Battle is { OpponentPlayer: not AIWizardPlayer };

    /// <summary>Call it after each frame.</summary>
    public void Follow()
    {
        if (Clock.UtcNow < nextAct)
            return;
        nextAct = Clock.UtcNow.AddSeconds(ActPeriod);
        var search = BattleModel.Instance.BattleStarter;
        if (battler == null && search is MultiplayerBattleStarter { State: BattleStarterState.SearchingForMatch })
            JoinMatch();
        battler?.Act();
        if (IsInBattle)
            Fight(battler!.Battle!);
        else if (battler?.Battle != null || search is null or { State: BattleStarterState.Killed })
            Disconnect();
    }

    private void JoinMatch()
    {
        plan = (Plan)random.Next(5);
        ticksUntilBreak = random.Next(MostTicks);
        ticksUntilAct = ticksUntilBreak + random.Next(MostDelay);
        var name = $"Rival {matches++ % Accounts}";
        battler = new NetBattler(play.Server, name, usesDatagrams: false) { Casts = plan != Plan.Lose };
        battler.Login();
        lastBusy = Clock.UtcNow;
        // The connection can also break while a player waits for the other one.
        if (random.Next(3) == 0)
            breaks.BreakSoon();
    }

    private void Disconnect()
    {
        battler?.Leave();
        battler = null;
    }

    private void Fight(BattleSimulator battle)
    {
        var endsByItself = plan is Plan.Win or Plan.Lose;
        var ticks = battler!.Ticks.Count;
        if (endsByItself ? IsNearlyOver(battle) : ticks >= ticksUntilBreak)
            breaks.BreakSoon();
        if (!endsByItself && ticks >= ticksUntilAct)
            Act();
        var id = battle.BattleData.Id;
        // A player who is in the menu does not notice that his battle continues.
        if (breaks.IsBroken || play.Server.Battles.Find(id) != null && BattleModel.Instance.OwnsScreen)
            lastBusy = Clock.UtcNow;
        else if (play.LastResult is { } result && result.BattleId == id && RecordedWinner(id) is { } winner)
            Compare(result.Winner, battle.BattleHasEnded ? battle.Controller.Winner : winner, winner);
        else if (Clock.UtcNow > lastBusy.AddSeconds(TimeToLearn))
            throw new PlayException($"The player has not seen the end of a match with {Describe()}.");
    }

    private void Act()
    {
        ticksUntilBreak = ticksUntilAct = int.MaxValue;
        if (plan == Plan.Surrender)
            battler!.Session.Send(MessageCodeZL.SURRENDER, new SurrenderRequest());
        else
            battler!.IsUnresponsive = true;
        if (plan == Plan.Leave)
            battler!.Leave();
    }

    private void Compare(CreepOwner first, CreepOwner second, CreepOwner recorded)
    {
        if (first != recorded || second != recorded || !battler!.StayedConsistent)
            throw new PlayException($"The winner is {first}, {second} and {recorded} after a match with {Describe()}.");
        Battles++;
        Disconnect();
    }

    private CreepOwner? RecordedWinner(string id) => play.Server.World.Transact(
        transaction => BattleResults.Recording(transaction, id))?.battleHistoryInfo?.winner;

    private string Describe() => $"a player whose plan was '{plan}', after {battler!.Ticks.Count} ticks";

    private static bool IsNearlyOver(BattleSimulator battle) => new[] { CreepOwner.LeftPlayer, CreepOwner.RightPlayer }
        .Any(owner => battle.Controller.GetWizard(owner) is { } wizard && (double)wizard.CurrentHealthPercent < LowHealth);
}
