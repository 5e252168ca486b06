using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Benchmarks;

/// <summary>Who sits at a side of a duel. A bot thinks with the brain that its description names.</summary>
internal enum Mind
{
    Bot,
    Careless,
    Sensible,

    /// <summary>Sensible, but needs eight seconds for each thought.</summary>
    Beginner,

    /// <summary>Any card, but always into the bottom lane.</summary>
    OneLane,

    Idle,
}

/// <summary>One moment of a duel, seen from the left: what a spectator would judge it by.</summary>
internal sealed record Moment(double Seconds, double[] Lead);

/// <summary>How a duel went.</summary>
internal sealed record Outcome(
    bool LeftWon, double Seconds, bool WasOvertime, List<Moment> Moments, double[] Health, CardsPlayed Left, CardsPlayed Right,
    List<string> Errors);

/// <summary>How often a side played each card.</summary>
internal sealed class CardsPlayed : Dictionary<SpellType, int>;

/// <summary>A whole battle between any two minds, without a view or a server.</summary>
internal sealed class Duel : IPlayerActionScheduler
{
    private const int MillisBetweenMoments = 5000;
    private const long MostTicks = 15 * 60 * 1000 / Tick.DiscreteTickSize;

    private readonly List<RemoteAction> actions = [];
    private readonly BattleSimulator battle;
    private readonly List<SimulatedPlayer> people = [];
    private readonly (CardsPlayed Left, CardsPlayed Right) played = ([], []);

    private Duel(string id, BattleMechanicsSettings rules, PlayerInitializationData left, PlayerInitializationData right)
    {
        var data = new BattleInitializationData(id, BattleType.Multiplayer, left, right, rules, null, 0, false);
        battle = new BattleSimulator(data, actionScheduler: this);
        rules.MapSettings!.InstantiateAll(battle);
        battle.LeftPlayer!.CardPlayed.Subscribe(action => Count(played.Left, action));
        battle.RightPlayer!.CardPlayed.Subscribe(action => Count(played.Right, action));
    }

    public static Outcome Fight(string id, (Mind Mind, BattleParticipantInfo Deck) left,
        (Mind Mind, BattleParticipantInfo Deck) right)
    {
        var rules = SettingsProvider.DefaultProvider.OnlineBattleSettings!;
        return Fight(id, rules, (left.Mind, Side(left, rules)), (right.Mind, Side(right, rules)));
    }

    public static Outcome Fight(
        string id, BattleMechanicsSettings rules, (Mind Mind, PlayerInitializationData Data) left,
        (Mind Mind, PlayerInitializationData Data) right, Action<BattleSimulator>? script = null)
    {
        using var log = new LogCapture(100);
        var duel = new Duel(id, rules, left.Data, right.Data);
        duel.Seat(left.Mind, duel.battle.LeftPlayer!, id);
        duel.Seat(right.Mind, duel.battle.RightPlayer!, id);
        return duel.Play(log, script);
    }

    public void ScheduleAction(RemoteAction action) => actions.Add(action);

    public void ScheduleInteraction(Interaction interaction)
    {
    }

    private static PlayerInitializationData Side((Mind Mind, BattleParticipantInfo Deck) side, BattleMechanicsSettings rules) =>
        new(side.Deck, rules) { PlayerType = side.Mind == Mind.Bot ? WizardPlayerType.Ai : WizardPlayerType.Test };

    private static void Count(CardsPlayed counts, SpellAction action) =>
        counts[action.Card!.SpellType] = counts.GetValueOrDefault(action.Card.SpellType) + 1;

    private void Seat(Mind mind, WizardPlayer player, string id)
    {
        var random = new Random(RandomnessProvider.SeedFor(id) + (int)player.Owner);
        if (mind is Mind.Careless or Mind.OneLane)
            people.Add(new CarelessPlayer(player, random, mind == Mind.OneLane));
        else if (mind is Mind.Sensible or Mind.Beginner)
            people.Add(new SensiblePlayer(player, random) { SecondsBetweenLooks = mind == Mind.Beginner ? 8 : 1 });
    }

    private Outcome Play(LogCapture log, Action<BattleSimulator>? script)
    {
        var moments = new List<Moment>();
        while (!battle.BattleHasEnded && battle.NumberOfTicksDone < MostTicks)
        {
            using (CurrentBattle.Enter(battle))
            {
                if (battle.CurrentGameTimeMilliseconds % MillisBetweenMoments == 0)
                    moments.Add(Look());
                people.ForEach(player => player.Watch(battle));
                script?.Invoke(battle);
            }
            battle.Tick(new Tick(
                battle.CurrentGameTimeMilliseconds, true, CreepOwner.UndefinedCreepOwner, TakeDue(), null, null, false, null));
        }
        return new Outcome(
            battle.Controller.Winner == CreepOwner.LeftPlayer, battle.CurrentGameTimeMilliseconds / 1000.0,
            battle.Controller.OvertimeModel.IsInOvertime, moments,
            [HealthOf(CreepOwner.LeftPlayer), HealthOf(CreepOwner.RightPlayer)], played.Left, played.Right,
            log.Errors.Select(entry => entry.Text).ToList());
    }

    private List<RemoteAction> TakeDue()
    {
        var due = actions.FindAll(action => action.notBeforeTick <= battle.CurrentGameTimeMilliseconds);
        actions.RemoveAll(due.Contains);
        return due;
    }

    private Moment Look()
    {
        var (left, right) = (StrengthOf(CreepOwner.LeftPlayer), StrengthOf(CreepOwner.RightPlayer));
        return new Moment(battle.CurrentGameTimeMilliseconds / 1000.0,
        [
            HealthOf(CreepOwner.LeftPlayer) - HealthOf(CreepOwner.RightPlayer),
            (left.Worth - right.Worth) / (left.Worth + right.Worth + 4),
            (left.Worth - right.Worth) / 20,
            left.Reach - right.Reach,
            (battle.LeftPlayer!.Mana - battle.RightPlayer!.Mana) / 10.0,
        ]);
    }

    private double HealthOf(CreepOwner side) => (float)battle.Controller.GetWizard(side)!.CurrentHealthPercent;

    private (double Worth, double Reach) StrengthOf(CreepOwner side)
    {
        var creeps = battle.Controller.AllLanes.SelectMany(lane => lane.GetCreeps(side)!).ToList();
        var home = battle.Controller.GetWizard(side)!.Position.x;
        return (creeps.Sum(SensiblePlayer.Worth),
            creeps.Count == 0 ? 0 : creeps.Max(creep =>
                (float)(MathNFloat.Abs(creep.Position.x - home) / battle.Controller.Grid.Width)));
    }
}
