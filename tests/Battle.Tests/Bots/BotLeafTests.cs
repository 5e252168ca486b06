/*
 * Ticks single leaves of the bots' trees in a small simulated battle where the left player is the
 * bot. The constructor stops the units and records each scheduled card as text in casts. A test
 * places units, fills the hand with Card or Spell, and then calls Tick, which advances the
 * simulation and runs the leaf for a new agent. The leaves read, sort or fill the lists ideas and
 * lanes, which the assertions then inspect. xUnit creates an instance for each case, so the lists
 * start empty.
 */
using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>
/// Tests what single nodes of the bots' behaviour trees decide and cast. The field reaches from -10 to 10, with lanes at -1, 0
/// and 1.
/// </summary>
public sealed class BotLeafTests : IDisposable
{
    private const SpellType Warrior = SpellType.SpawnUnit_Warrior, Archer = SpellType.SpawnUnit_Archer;

    private readonly SpellMechanics mechanics = new();
    private readonly List<string> casts = new();
    private readonly List<AIIdea> ideas = new();
    /// <summary>
    /// Query leaves write their lanes here. The static tables take the test as a parameter so that
    /// their leaves can be given this list.
    /// </summary>
    private readonly List<Lane> lanes = new();
    private readonly List<UnitType> noTanks = [UnitType.Melee];

    public BotLeafTests()
    {
        // Units that stand still keep the positions that the expected results rely on while Tick
        // runs the simulation.
        foreach (var unit in mechanics.Units.Values)
            unit.walkSpeed = 0;
        Player.Mana = 2;
        // AllLanes is indexed from 0 and the tests count lanes from -1, hence the subtraction.
        // Rounding keeps small errors of the position out of the text.
        Player.CardPlayScheduled.Subscribe(action => casts.Add(
            $"{action.Card!.SpellType} at {Math.Round((float)action.Location.x, 2)} "
            + $"in {mechanics.Battle.AllLanes.IndexOf(action.Location.Lane!) - 1}"));
    }

    private WizardPlayer Player => mechanics.Simulator.LeftPlayer!;

    public void Dispose() => mechanics.Dispose();

    /// <summary>
    /// Puts the new card in the hand, where the leaves look for it. Without a record it makes a
    /// summoning spell for unit; with one, unit is ignored and manaCost is overwritten.
    /// </summary>
    private CardInfo Card(SpellType type, int cost = 1, SpellSettings? record = null, UnitType unit = UnitType.Melee)
    {
        record ??= new SpawnUnitSpellSettings { targets = 0, UnitType = unit };
        record.manaCost = cost;
        var card = mechanics.Add(type, record, 0).CreateCard(Player);
        Player.CardsInHand.Cards.Add(card);
        return card;
    }

    private CardInfo Spell(SpellType type, int cost = 1) => Card(type, cost, new RecordingSpellSettings { targets = 0 });

    /// <summary>
    /// Units and cards have to be set up before this call. The agent is new each time, so what
    /// lasts from one tick to the next, such as the queue of cards waiting for mana, is kept by the
    /// player.
    /// </summary>
    private Status Tick(WizardBehaviour leaf, BrainMechanicsSettings? brain = null)
    {
        mechanics.Simulator.Run();
        using var current = CurrentBattle.Enter(mechanics.Simulator);
        leaf.Owner = new WizardAgent(Player, brain ?? new());
        return leaf.Tick();
    }

    /// <summary>
    /// Replaces the list with one Warrior idea for each score. CardIndex keeps the first position,
    /// by which a test recognises an idea after sorting or removal.
    /// </summary>
    private void Ideas(params float[] scores)
    {
        ideas.Clear();
        foreach (var score in scores)
        {
            var card = Card(Warrior);
            ideas.Add(
                new AIIdea
                {
                    CardIndex = ideas.Count,
                    Card = card,
                    Response = new(card, mechanics.At(ideas.Count), null, score),
                });
        }
    }

    [Theory]
    [InlineData(new float[] { 3, 1, 3 }, new[] { 1, 2, 0 })]
    [InlineData(new float[] { 5, 5 }, new[] { 1, 0 })]
    [InlineData(new float[] { 5, 5, 5 }, new[] { 2, 1, 0 })]
    [InlineData(new float[] { 2, 9, 2, 1, 9, 2 }, new[] { 3, 5, 2, 0, 4, 1 })]
    public void Ideas_are_sorted_with_the_best_last_and_equal_ones_in_a_fixed_order(float[] scores, int[] expected)
    {
        Ideas(scores);
        // Equal scores end up in reverse order: 2, 9, 2, 1, 9, 2 gives index 3 for the 1, then 5,
        // 2, 0 for the twos and 4, 1 for the nines.
        Tick(new RankPossibilitiesBehaviour(ideas));
        Assert.Equal(expected, ideas.Select(idea => idea.CardIndex));
    }

    [Fact]
    public void Noise_lowers_scores_of_cards_with_many_ideas_more_and_draws_once_for_each()
    {
        Ideas(20, 20, 20, 20);
        // Changes the idea's card but not the one in its Response, so the noise has to group ideas
        // by the former.
        ideas[3] = ideas[3] with { Card = Card(Archer) };
        var brain = new BrainMechanicsSettings { RandomNoisePower = 10 };
        var draws = Draws(() => Tick(new AddNoiseToPossibilitiesBehaviour(ideas), brain));
        // The generator belongs to the whole battle, so an added or dropped draw would shift the
        // random choices after it.
        Assert.Equal(4, draws);
        // With a power of 10, the three Warrior ideas lose 7.5 each and the single Archer idea
        // loses 5.
        Assert.Equal([12.5f, 12.5f, 12.5f, 15f], ideas.Select(idea => (float)idea.Response.HowGoodItIs));
    }

    // Returns how many random numbers the action draws, by advancing a copy of the player's generator to the same state.
    private int Draws(Action action)
    {
        var simulator = mechanics.Simulator;
        var twin = new RandomnessProvider(RandomnessProvider.SeedFor(simulator.BattleData.Id));
        const int Many = 1 << 30;
        // One draw is spent to find the generator's place: the twin starts from the same seed and
        // advances until it yields the same number. A range of about a billion makes a chance
        // match unlikely.
        var next = simulator.RandomnessProvider.Range(0, Many);
        while (twin.Range(0, Many) != next)
        {
        }
        action();
        next = simulator.RandomnessProvider.Range(0, Many);
        var draws = 0;
        // If the action drew four numbers, the twin passes four that differ and meets next on the
        // fifth, so draws is 4. The loop might not end if the action reseeded the generator.
        while (twin.Range(0, Many) != next)
            draws++;
        return draws;
    }

    [Fact]
    public void Choosing_nodes_have_different_minimum_scores()
    {
        Ideas(-50);
        // A score of -50 is too low for this node, which still succeeds but casts nothing. The
        // suboptimal node below does cast it.
        Assert.Equal(Status.Success, Tick(new ChooseAndExecuteBehaviour(ideas)));
        Assert.Empty(casts);
        Assert.Equal(Status.Success, Tick(new ChooseAndExecuteSubOptimalBehaviour(ideas)));
        Ideas(10, 20, 30);
        // Three ideas cost one random draw and two cost none. With the cast of the -50 idea, that
        // makes the three casts counted below.
        Assert.Equal(1, Draws(() => Tick(new AlwaysChooseAndExecuteWorstBehaviour(ideas))));
        Ideas(30, 40);
        Assert.Equal(0, Draws(() => Tick(new AlwaysChooseAndExecuteWorstBehaviour(ideas))));
        Assert.Equal(3, casts.Count);
        Assert.Equal(Status.Failure, Tick(new ChooseAndExecuteSubOptimalBehaviour(new())));
    }

    /// <summary>
    /// Casts far ahead land at -4 in whichever lane is chosen, and those beside the wizard at -10.
    /// With -99999 as the last argument the empty lane is accepted once the lane with the own Melee
    /// unit is ruled out; with 5000 no lane is.
    /// </summary>
    public static TheoryData<string, Func<BotLeafTests, WizardBehaviour>, Status, string> Summoning => new()
    {
        {
            "as far ahead as the front allows", t => new PlayCreepOnStrongestLaneMaxDistBehaviour(Warrior),
            Status.Success, "-4 in 1"
        },
        {
            "on the weakest lane",
            t => new PlayCreepOnWeakestLaneBehaviour(Warrior, PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MaxDist),
            Status.Success, "-4 in -1"
        },
        {
            "beside the wizard",
            t => new PlayCreepOnWeakestLaneBehaviour(Warrior, PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MinDist),
            Status.Success, "-10 in -1"
        },
        { "on the only empty lane", t => new PlayCreepOnEmptyLaneMaxDistBehaviour(Warrior, false), Status.Success, "-4 in 0" },
        { "with a tank", t => new PlayCreepOnStrongLaneWithTank(Warrior, t.noTanks, 0), Status.Success, "-4 in 1" },
        { "with a default tank", t => new PlayCreepOnStrongLaneWithTank(Warrior, null, 0), Status.Failure, "" },
        {
            "not beside its like",
            t => new PlayCreepOnStrongestLaneWithoutSpecificCreepMaxDistBehaviour(Warrior, UnitType.Melee, false, false, -99999),
            Status.Success, "-4 in 0"
        },
        {
            "stronger than any lane",
            t => new PlayCreepOnStrongestLaneWithoutSpecificCreepMaxDistBehaviour(Warrior, UnitType.Ranged, false, false, 5000),
            Status.Failure, ""
        },
        { "without a target lane", t => new PlayCreepOnTargetLaneMinDistBehaviour(t.lanes, Warrior), Status.Failure, "" },
        { "without the card", t => new PlayCreepOnWeakestLaneWithoutSwarm(Archer), Status.Failure, "" },
    };

    /// <summary>The player has a unit in the top lane, and the enemy has one in the bottom lane.</summary>
    [Theory]
    [MemberData(nameof(Summoning))]
    public void Summoning_nodes_choose_lane_and_position(
        string what, Func<BotLeafTests, WizardBehaviour> leaf, Status status, string where)
    {
        mechanics.Left(-4, lane: 1);
        mechanics.Right(6, lane: -1);
        Card(Warrior);
        Assert.Equal((what, status), (what, Tick(leaf(this))));
        Assert.Equal(where.Length == 0 ? [] : [$"{Warrior} at {where}"], casts);
    }

    /// <summary>
    /// Without enough mana, nodes that save mana succeed. Other nodes fail, or queue the card until there is more mana.
    /// </summary>
    [Fact]
    public void Card_without_enough_mana_is_refused_saved_for_or_queued()
    {
        Player.Mana = 0;
        Card(Warrior, 2);
        Assert.Equal(Status.Failure, Tick(new PlayCreepOnEmptyLaneMaxDistBehaviour(Warrior, false)));
        Assert.Equal(Status.Success, Tick(new PlayCreepOnWeakestLaneWithoutSwarm(Warrior)));
        Assert.Empty(Player.AIManaTickSpellCastingPool);
        Assert.Equal(Status.Success, Tick(new PlayCreepOnEmptyLaneMaxDistBehaviour(Warrior, true)));
        Assert.Single(Player.AIManaTickSpellCastingPool);
        Assert.Equal(Status.Success, Tick(new CheckIfSpellIsScheduledOnManaTick()));
        Tick(new ClearScheduledManaTickSpells());
        Assert.Equal(Status.Failure, Tick(new CheckIfSpellIsScheduledOnManaTick()));
        Assert.Empty(casts);
    }

    [Fact]
    public void Random_choice_between_equal_lanes_never_picks_the_top_one()
    {
        mechanics.Simulator.Run();
        using var current = CurrentBattle.Enter(mechanics.Simulator);
        // The query is lazy and runs inside Assert.Equal, so it depends on current staying open
        // until the method ends.
        var picked = Enumerable.Range(0, 40).Select(_ =>
            MetaDeckCommon.PickStrongestLane(CreepOwner.LeftPlayer, CreepOwner.RightPlayer, 1.5f))
            .Select(lane => mechanics.Battle.AllLanes.IndexOf(lane!)).Distinct().Order();
        Assert.Equal([0, 1], picked);
        Assert.Null(MetaDeckCommon.PickStrongestLane(CreepOwner.LeftPlayer, CreepOwner.RightPlayer, NFloat.Zero, 1.5f));
    }

    [Fact]
    public void Threats_are_answered_catapults_first_by_the_first_idea_that_kills()
    {
        mechanics.Add(UnitType.Wraith, new() { maxHealth = 10, AttackSettings = new() });
        mechanics.Add(UnitType.Catapult, new() { maxHealth = 10, AttackSettings = new() });
        mechanics.Right(3, UnitType.Wraith, -1);
        mechanics.Right(5, UnitType.Catapult, -1);
        var threat = new List<Creep>();
        Assert.Equal(Status.Success, Tick(new IdentifyThreatBehaviour(threat)));
        // The Wraith was placed first and stands nearer to the wizard, so it is the kind of unit
        // that puts the Catapult first.
        Assert.Equal([UnitType.Catapult, UnitType.Wraith], threat.Select(creep => creep.Type));

        var card = Spell(SpellType.LavaRift);
        card.Settings!.spellRadius = 1;
        card.Settings.primaryDamage = new() { absoluteDamage = 11 };
        // Damage 11 kills a unit with health 10. The idea at 3 comes first in the list and reaches
        // the Wraith, yet the one at 5 is cast, because ideas are tried against the first threat,
        // the Catapult, before the next.
        foreach (var x in new[] { 3, 0, 5 })
            ideas.Add(new AIIdea { Card = card, Response = new(card, mechanics.At(x, -1), mechanics.Battle.AllLanes[0], 1) });
        Assert.Equal(Status.Success, Tick(new ChooseAndExecuteRemoveThreatBehaviour(ideas, threat)));
        Assert.Equal(["LavaRift at 5 in -1"], casts);
    }

    [Fact]
    public void Ideas_for_lanes_that_are_not_endangered_are_removed()
    {
        mechanics.Right(3, lane: 0);
        Ideas(1, 1, 1);
        for (var i = 0; i < 2; i++)
        {
            var response = ideas[i].Response;
            response.Lane = mechanics.Battle.AllLanes[i];
            ideas[i] = ideas[i] with { Response = response };
        }
        // The enemy is in the lane with index 1. Idea 0 is for the quiet lane 0 and goes, idea 1
        // stays, and idea 2 stays though it has no lane.
        Tick(new SelectOnlyEndangeredLane(ideas));
        Assert.Equal([1, 2], ideas.Select(idea => idea.CardIndex));
    }

    /// <summary>
    /// The last column lists the indices of the lanes found, or null where they are not checked.
    /// The crowd is counted in the bottom lane, the first with an own Melee unit: it has no
    /// enemies, so a threshold of 1 fails and 0 holds, though the top lane has two.
    /// </summary>
    public static TheoryData<string, Func<BotLeafTests, WizardBehaviour>, bool, int[]?> Questions => new()
    {
        { "alone at the castle", t => new EnemyUnitsAloneAndCloseToCastleChecker(t.lanes), true, [1] },
        {
            "crowd in the first lane",
            t => new MoreThanXEnemyCreepsInALaneWhereSpecificFriendlyCreepIs(1, UnitType.Melee, t.lanes), false, []
        },
        {
            "no crowd needed",
            t => new MoreThanXEnemyCreepsInALaneWhereSpecificFriendlyCreepIs(0, UnitType.Melee, t.lanes), true, [0]
        },
        { "outweighed", t => new GetLanesWhereOpponentHasSomethingAndYouNothing(t.lanes), true, [0, 1, 2] },
        { "healthy friend", t => new GetLanesWhereThereIsASpecificFriendlyCreep(t.lanes, UnitType.Melee, 0.5f), true, [0, 2] },
        { "wounded friend", t => new FriendlyCreepHealthBelowThreshold(UnitType.Melee, 0.6f), false, null },
        { "in conflict", t => new UnitInConflictChecker(UnitType.Melee), true, null },
        { "needs protection", t => new UnitNeedsProtectionChecker(UnitType.Melee, 0), true, null },
        { "two lanes with friends", t => new AtLeastOneLaneWithNoFriendlyUnitsChecker(CreepOwner.LeftPlayer), true, null },
        { "three friends", t => new FriendlyCreepsAliveChecker(3), false, null },
        { "lane without enemies", t => new AtLeastOneLaneWithFriendlyUnitsAndNoEnemyUnitsChecker(t.Player), true, null },
        { "castle unhurt", t => new CastleBelowPercentHealthChecker(0.25f), false, null },
        { "empty hand", _ => new EmptyHandChecker(), true, null },
        { "no card to wait for", _ => new WaitForMoreManaBehaviour(3), false, null },
    };

    /// <summary>
    /// The bottom lane has one own unit, the middle one an enemy near the wizard, and the top one an own unit against two
    /// enemies.
    /// </summary>
    [Theory]
    [MemberData(nameof(Questions))]
    public void Condition_and_query_nodes_read_the_battlefield(
        string what, Func<BotLeafTests, WizardBehaviour> leaf, bool holds, int[]? found)
    {
        mechanics.Left(0, lane: -1);
        mechanics.Right(-8, lane: 0);
        mechanics.Left(0, lane: 1);
        mechanics.Right(5, lane: 1);
        mechanics.Right(5, lane: 1);
        Assert.Equal((what, holds ? Status.Success : Status.Failure), (what, Tick(leaf(this))));
        if (found != null)
            Assert.Equal(found, lanes.Select(lane => mechanics.Battle.AllLanes.IndexOf(lane)));
    }

    [Fact]
    public void Recycle_bin_gets_the_cards_index_in_the_deck()
    {
        // Lightning has index 1 in the deck, and the bin receives that number as the x of its
        // location, not as a place on the field.
        Player.Deck.CardList.AddRange([Spell(SpellType.Freeze), Spell(SpellType.Lightning)]);
        Player.Deck.RecycleBinCard =
            mechanics.Add(SpellType.Deck_RecycleBin, new RecordingSpellSettings { targets = 0 }, 0).CreateCard(Player);
        Assert.Equal(Status.Success, Tick(new RecycleSpellBehaviour([SpellType.Lightning])));
        Assert.Equal(["Deck_RecycleBin at 1 in 0"], casts);
    }
}
