using System.Collections.Concurrent;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Benchmarks;

/// <summary>Who plays one side of a duel. A bot uses the brain that its deck's description names.</summary>
internal enum PlayStyle
{
    Bot,
    Careless,
    Sensible,

    /// <summary>Follows the rules of the tutorials, but needs eight seconds for each decision.</summary>
    Pupil,

    /// <summary>Plays any card, always in the bottom lane.</summary>
    OneLane,

    /// <summary>Plays any card, always in the middle lane, in which the giant of the last tutorial appears.</summary>
    MiddleLane,

    /// <summary>Plays the most expensive units in one lane, as far forward as allowed, and never defends.</summary>
    Rusher,

    /// <summary>Plays any card in any lane, as slowly as the pupil.</summary>
    Dawdler,

    Idle,
}

/// <summary>The state of a duel at one time, as values by which the left side leads.</summary>
internal sealed record Moment(double Seconds, double[] Lead);

/// <summary>The result of a duel. If it does not end, neither side wins.</summary>
internal sealed record Outcome(
    CreepOwner Winner, double Seconds, bool WasOvertime, List<Moment> Moments, SideOfDuel Left, SideOfDuel Right)
{
    public bool LeftWon => Winner == CreepOwner.LeftPlayer;
}

/// <summary>Statistics about one side's cards and mana.</summary>
internal sealed class SideOfDuel
{
    private readonly WizardPlayer player;
    private double full;

    public SideOfDuel(WizardPlayer player)
    {
        this.player = player;
        player.CardPlayed.Subscribe(action =>
        {
            Played[action.Card!.SpellType] = Played.GetValueOrDefault(action.Card.SpellType) + 1;
            full = 0;
        });
    }

    /// <summary>How often each card was played.</summary>
    public Dictionary<SpellType, int> Played { get; } = [];

    /// <summary>The longest time in seconds without a cast while the mana was full.</summary>
    public double LongestFull { get; private set; }

    /// <summary>The share of health that the wizard has left.</summary>
    public double Health => (float)player.MyWizard!.CurrentHealthPercent;

    public void PassTick()
    {
        if (player.Mana >= player.MaxMana)
            full += Tick.DiscreteTickSize / 1000.0;
        LongestFull = Math.Max(LongestFull, full);
    }
}

/// <summary>Simulates a whole battle between two sides, without a view or a server.</summary>
internal sealed class Duel : IPlayerActionScheduler
{
    private const int MillisBetweenMoments = 5000;
    private const long MostTicks = 15 * 60 * 1000 / Tick.DiscreteTickSize;

    private readonly List<RemoteAction> actions = [];
    private readonly BattleSimulator battle;
    private readonly List<SimulatedPlayer> people = [];
    private readonly SideOfDuel left, right;

    private Duel(string id, BattleMechanicsSettings rules, PlayerInitializationData left, PlayerInitializationData right)
    {
        var data = new BattleInitializationData(id, BattleType.Multiplayer, left, right, rules, null, 0, false);
        battle = new BattleSimulator(data, actionScheduler: this);
        rules.MapSettings!.InstantiateAll(battle);
        this.left = new SideOfDuel(battle.LeftPlayer!);
        this.right = new SideOfDuel(battle.RightPlayer!);
    }

    /// <summary>The errors in all duels so far, and their number. If there are any, the results are not reliable.</summary>
    public static ConcurrentDictionary<string, int> Errors { get; } = new();

    public static Outcome Fight(string id, (PlayStyle PlayStyle, BattleParticipantInfo Deck) left,
        (PlayStyle PlayStyle, BattleParticipantInfo Deck) right)
    {
        var rules = SettingsProvider.DefaultProvider.OnlineBattleSettings!;
        return Fight(id, rules, (left.PlayStyle, Side(left, rules)), (right.PlayStyle, Side(right, rules)));
    }

    public static Outcome Fight(
        string id, BattleMechanicsSettings rules, (PlayStyle PlayStyle, PlayerInitializationData Data) left,
        (PlayStyle PlayStyle, PlayerInitializationData Data) right, Action<BattleSimulator>? script = null)
    {
        using var log = new LogCapture(100);
        var duel = new Duel(id, rules, left.Data, right.Data);
        duel.AddPlayer(left.PlayStyle, duel.battle.LeftPlayer!, id);
        duel.AddPlayer(right.PlayStyle, duel.battle.RightPlayer!, id);
        var outcome = duel.Play(script);
        foreach (var error in log.Errors)
            Errors.AddOrUpdate(error.Text, 1, static (_, count) => count + 1);
        return outcome;
    }

    public void ScheduleAction(RemoteAction action) => actions.Add(action);

    public void ScheduleInteraction(Interaction interaction)
    {
    }

    private static PlayerInitializationData Side(
        (PlayStyle PlayStyle, BattleParticipantInfo Deck) side, BattleMechanicsSettings rules) =>
        new(side.Deck, rules) { PlayerType = side.PlayStyle == PlayStyle.Bot ? WizardPlayerType.Ai : WizardPlayerType.Test };

    private void AddPlayer(PlayStyle style, WizardPlayer player, string id)
    {
        var random = new Random(RandomnessProvider.SeedFor(id) + (int)player.Owner);
        SimulatedPlayer? person = style switch
        {
            PlayStyle.Careless => new CarelessPlayer(player, random),
            PlayStyle.OneLane => new OneLanePlayer(player, random, 0),
            PlayStyle.MiddleLane => new OneLanePlayer(player, random, 1),
            PlayStyle.Rusher => new RushPlayer(player, random),
            PlayStyle.Dawdler => new CarelessPlayer(player, random) { SecondsBetweenLooks = 8 },
            PlayStyle.Pupil => new PupilPlayer(player, random) { SecondsBetweenLooks = 8 },
            PlayStyle.Sensible => new SensiblePlayer(player, random),
            _ => null,
        };
        if (person != null)
            people.Add(person);
    }

    private Outcome Play(Action<BattleSimulator>? script)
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
            left.PassTick();
            right.PassTick();
        }
        if (!battle.BattleHasEnded)
            EngineLog.Error("The battle did not end.");
        return new Outcome(
            battle.Controller.Winner, battle.CurrentGameTimeMilliseconds / 1000.0, battle.Controller.OvertimeModel.IsInOvertime,
            moments, left, right);
    }

    private List<RemoteAction> TakeDue()
    {
        var due = actions.FindAll(action => action.notBeforeTick <= battle.CurrentGameTimeMilliseconds);
        actions.RemoveAll(due.Contains);
        return due;
    }

    private Moment Look()
    {
        var ours = StrengthOf(CreepOwner.LeftPlayer);
        var theirs = StrengthOf(CreepOwner.RightPlayer);
        return new Moment(battle.CurrentGameTimeMilliseconds / 1000.0,
        [
            left.Health - right.Health,
            (ours.Worth - theirs.Worth) / (ours.Worth + theirs.Worth + 4),
            (ours.Worth - theirs.Worth) / 20,
            ours.Reach - theirs.Reach,
            (battle.LeftPlayer!.Mana - battle.RightPlayer!.Mana) / 10.0,
        ]);
    }

    private (double Worth, double Reach) StrengthOf(CreepOwner side)
    {
        var creeps = battle.Controller.AllLanes.SelectMany(lane => lane.GetCreeps(side)!).ToList();
        var home = battle.Controller.GetWizard(side)!.Position.x;
        return (creeps.Sum(SensiblePlayer.Worth),
            creeps.Count == 0 ? 0 : creeps.Max(creep =>
                (float)(MathNFloat.Abs(creep.Position.x - home) / battle.Controller.Grid.Width)));
    }
}
