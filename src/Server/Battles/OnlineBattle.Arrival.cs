using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

// A battle that the match maker has arranged waits for both players before either of them loads it. A bot takes the place of a
// player who does not come.
internal sealed partial class OnlineBattle
{
    /// <summary>The game connects at once when it has its ticket, which takes a few round trips.</summary>
    private const long TimeToArrive = 5000;

    private readonly TaskCompletionSource allArrived = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>The battle in whose place this one was begun, because an opponent had not come. None for most.</summary>
    public string? Replaced { get; set; }

    /// <summary>Ends when the opponent has come as well, or is replaced.</summary>
    public Task Arrive(BattleParticipant player)
    {
        player.HasArrived = true;
        if (Players.All(one => one.HasArrived) || !server.MatchMaker.HasBots || ticks.Count > 0
            || Info.type is not (BattleType.Multiplayer or BattleType.LiveEventBattle))
        {
            allArrived.TrySetResult();
        }
        return allArrived.Task;
    }

    /// <summary>Returns whether somebody has been missing for too long. Then the battle is over.</summary>
    private bool ReplaceMissingPlayer(long now)
    {
        if (allArrived.Task.IsCompleted || now - created < TimeToArrive || !Players.Any(player => player.HasArrived))
            return false;
        HasEnded = true;
        NextStep = long.MaxValue;
        // The transaction must not run with the battle locked.
        _ = Task.Run(() =>
        {
            server.Battles.ReplaceMissingPlayer(this);
            allArrived.TrySetResult();
        });
        return true;
    }
}
