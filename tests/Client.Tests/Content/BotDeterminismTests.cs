/*
 * Plays a whole battle against each practice opponent on two simulators at once, one as the left
 * player and one as the referee, and compares their state hashes tick by tick. Play feeds both
 * peers the same ticks, while Cast acts only on the player's simulator, so the referee learns of
 * casts from the ticks alone. If the hashes part, the battle is replayed with a dump of the first
 * differing tick, which works only as long as a battle runs the same way each time.
 */
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Battle.Tests;

namespace Gloamcraft.Client.Tests;

/// <summary>
/// Ticks don't contain a bot's actions: every program computes them itself. The opponent's client must get the same result as the
/// server's referee, which only knows the player's confirmed casts.
/// </summary>
public class BotDeterminismTests
{
    /// <summary>
    /// At 20 ticks per second this is ten minutes, or 12000 ticks. A battle that reaches the limit
    /// has no winner, which the test reports.
    /// </summary>
    private const int LongestBattle = 20 * 60 * 10;

    public BotDeterminismTests() => ClientProgram.RegisterContent();

    public static TheoryData<int> Opponents => [.. Enumerable.Range(0, Practice.practiceOpponents.Count)];

    private static PracticeSettings Practice
    {
        get
        {
            // The test framework reads Opponents before it constructs the class, so the content
            // must be registered here too and not only in the constructor.
            ClientProgram.RegisterContent();
            return ClientSettingsProvider.PracticeSettings!;
        }
    }

    [Theory]
    [MemberData(nameof(Opponents))]
    public void Referee_computes_the_same_battle_as_the_player(int opponent)
    {
        var (player, referee) = Play(opponent, 0);
        Assert.Equal([], player.Errors.Concat(referee.Errors));
        // Counts the equal hashes before the first difference. If the first four pairs match and
        // the fifth does not, this is 4 and the replay dumps tick 5. Zip stops at the shorter
        // list, so a referee that ends early also leaves the count below the player's.
        var tick = player.Hashes.Zip(referee.Hashes).TakeWhile(pair => pair.First == pair.Second).Count();
        if (tick < player.Hashes.Count)
        {
            (player, referee) = Play(opponent, tick + 1);
            Assert.Fail($"They part in tick {tick + 1}. {StateDifference.Find(player.Dump!, referee.Dump!)}");
        }
        Assert.NotEqual(CreepOwner.UndefinedCreepOwner, player.Winner);
        // The collection must come first, as IsAlive stays true for an unreachable battle until
        // then. Play returns only the courses, so its local peers don't keep the battle reachable.
        GC.Collect();
        Assert.False(player.Battle!.IsAlive, "Something holds on to the battle.");
    }

    private static (BattleCourse Player, BattleCourse Referee) Play(int opponent, int dumpedTick)
    {
        var data = Describe(opponent, WizardPlayerType.HumanLocal);
        var timeline = new OfflineTimeline(new OfflineTickProvider(data));
        var player = new BattlePeer(data, PeerRole.LeftPlayer, timeline, dumpedTick);
        var referee = new BattlePeer(Describe(opponent, WizardPlayerType.Simulator), PeerRole.Validator, null, dumpedTick);
        while (!player.Simulator.BattleHasEnded && player.Simulator.NumberOfTicksDone < LongestBattle)
        {
            // Time advances in frames of 1/30 second, which is shorter than a tick, so a pass may
            // provide no tick at all. The inner loop takes whatever is due and stops once the
            // battle has ended.
            timeline.ApplyTime(1 / 30f, player.Simulator.CurrentTick);
            while (timeline.HasTicksToProvide && !player.Simulator.BattleHasEnded)
            {
                var tick = timeline.ProvideTick();
                player.Run(tick);
                referee.Run(tick);
                if (player.Simulator.NumberOfTicksDone % 30 == 0)
                    Cast(player.Simulator);
            }
        }
        return (player.Course, referee.Course);
    }

    // Casts the most expensive affordable card on a unit where that is allowed.
    private static void Cast(BattleSimulator battle)
    {
        using var current = CurrentBattle.Enter(battle);
        var player = battle.LeftPlayer!;
        // The list is a snapshot, since scheduling a card may affect the hand. If the dearest card
        // fits on no unit, the next cheaper one is tried.
        foreach (var card in player.CardsInHand.Cards.Where(card => !card.AlreadyScheduled && card.CanBePlayed)
            .OrderByDescending(card => card.DisplayedManaCost).ToList())
        {
            foreach (var creep in battle.Controller.AllCreeps.ToList())
            {
                if (!player.SpellCanBeCasted(card, creep.Position))
                    continue;
                player.ScheduleSpellCasting(card, creep.Position);
                return;
            }
        }
    }

    private static BattleInitializationData Describe(int opponent, WizardPlayerType player)
    {
        var rules = SettingsProvider.DefaultProvider.OnlineBattleSettings!;
        var opponents = Practice.practiceOpponents;
        // The left side gets the deck of the next opponent. The remainder wraps around, so the
        // last opponent meets the deck of the first.
        return new(
            "against " + opponent, BattleType.Multiplayer, Side(opponents[(opponent + 1) % opponents.Count], player),
            Side(opponents[opponent], WizardPlayerType.Ai), rules, null, 0, false);

        PlayerInitializationData Side(PracticeOpponent deck, WizardPlayerType type)
        {
            var participant = deck.Build(8, 0);
            participant.userInfo!.arenaLevel = 3;
            return new(participant, rules) { PlayerType = type };
        }
    }
}
