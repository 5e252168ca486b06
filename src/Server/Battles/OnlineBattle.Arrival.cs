using System.Linq;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

// After the match maker has arranged a battle, both players have to connect before either of them loads it. A player who does not
// connect is replaced by a bot.
internal sealed partial class OnlineBattle
{
    /// <summary>
    /// How long a player has to connect, in milliseconds. The game connects as soon as it gets its ticket, which takes a few
    /// round trips.
    /// </summary>
    private const long TimeToArrive = 5000;

    private readonly TaskCompletionSource allArrived = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Whether bots are about to replace the players. Nobody can enter this battle any more.</summary>
    private bool isBeingReplaced;

    /// <summary>The id of the battle that this one replaces because an opponent did not come, or null.</summary>
    public string? Replaced { get; set; }

    /// <summary>
    /// Notes that the player has connected. The task ends when the opponent has connected as well, or is replaced.
    /// </summary>
    public Task Arrive(BattleParticipant player)
    {
        player.HasArrived = true;
        if (!isBeingReplaced
            && (Players.All(one => one.HasArrived) || !server.MatchMaker.HasBots || ticks.Count > 0 || !IsBetweenStrangers))
        {
            allArrived.TrySetResult();
        }
        return allArrived.Task;
    }

    /// <summary>
    /// Replaces a player who has not connected in time. Returns whether there was one, because the battle is over then.
    /// </summary>
    private bool ReplaceMissingPlayer(long now)
    {
        if (allArrived.Task.IsCompleted || now - created < TimeToArrive || !Players.Any(player => player.HasArrived))
            return false;
        HasEnded = isBeingReplaced = true;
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
