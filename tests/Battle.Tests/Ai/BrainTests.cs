/*
 * Places units on a small battlefield and checks which ideas the brain has for a card: how many,
 * where, and how good. Ideas is the common path: it registers the spell, runs the simulator,
 * creates the card and asks a new AIBrainV4 for its responses. The records in settings are shared
 * by the calls within a test, so a test can remove one to see what happens. Scores are fixed-point
 * numbers, where a raw value of 65536 is 1.
 */
using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>Tests where a bot's brain would play a card.</summary>
public sealed class BrainTests : IDisposable
{
    private readonly SpellMechanics mechanics = new();
    private readonly BrainMechanicsSettings settings = Brains.Complete();

    public BrainTests()
    {
        // Units that can't walk stay where a test puts them, although Ideas runs the simulator.
        foreach (var unit in mechanics.Units.Values)
            unit.walkSpeed = 0;
    }

    public void Dispose() => mechanics.Dispose();

    private List<AIIdeaResponse> Ideas(SpellType type, SpellSettings? record = null, int cost = 0)
    {
        record ??= new SpawnUnitSpellSettings { targets = 0 };
        // Overwrites the cost of a given record too, so a cost set by the caller in the record is
        // lost.
        record.manaCost = cost;
        mechanics.Add(type, record, 0);
        var player = mechanics.Simulator.LeftPlayer!;
        mechanics.Simulator.Run();
        // The brain needs a current battle while it thinks.
        using var current = CurrentBattle.Enter(mechanics.Simulator);
        return new AIBrainV4(player, settings).ThinkAboutAll(record.CreateCard(player), true);
    }

    [Fact]
    public void Unit_card_has_one_idea_for_each_lane_and_danger_counts_once()
    {
        mechanics.Right(-6);
        mechanics.Right(-7);
        var ideas = Ideas(SpellType.SpawnUnit_Warrior).OrderBy(idea => idea.Lane!.Position).ToList();
        // The enemies stand in the middle lane, near the left wizard. The raw sum is 0.8 + 0.5;
        // the half for danger appears once, although there are two enemies.
        Assert.Equal([65536, 52429 + 32768, 65536], ideas.Select(idea => idea.HowGoodItIs.RawIntRepresentation));
        // The conversion to int drops the fraction of the position, so the target is only compared
        // in whole units.
        Assert.All(ideas, idea => Assert.Equal((-10, idea.Lane), ((int)(float)idea.BestTarget.x, idea.BestTarget.Lane)));
    }

    [Fact]
    public void Card_that_bots_do_not_know_scores_zero_and_is_logged_once()
    {
        mechanics.Right(-6);
        using var log = new LogCapture();
        Assert.Equal([0, 0, 0], Ideas(SpellType.SpawnUnit_Phoenix).Select(idea => (int)(float)idea.HowGoodItIs));
        // Ideas creates a new brain for each call, so the memory that prevents a second message
        // must outlive a brain.
        Ideas(SpellType.SpawnUnit_Phoenix);
        Assert.Contains("SpawnUnit_Phoenix", Assert.Single(log.Errors).Text);
    }

    [Fact]
    public void Ninja_card_has_one_idea_for_each_enemy_of_a_single_lane()
    {
        foreach (var lane in new[] { -1, 0, 1 })
        {
            mechanics.Right(2, lane: lane);
            mechanics.Right(4, lane: lane);
        }
        var ideas = Ideas(SpellType.SpawnUnit_Ninja);
        // Each target lies 0.2 before an enemy, on the side of the left wizard: 1.8 for the one at
        // 2 and 3.8 for the one at 4. Rounding removes the error of the fixed-point numbers.
        Assert.Equal([1.8f, 3.8f], ideas.Select(idea => MathF.Round((float)idea.BestTarget.x, 3)));
        // Six enemies in three lanes yield only two ideas, both in the same lane.
        Assert.NotSame(mechanics.Battle.AllLanes[2], Assert.Single(ideas.Select(idea => idea.Lane).Distinct()));
    }

    [Fact]
    public void Card_without_a_lane_has_the_same_idea_once_for_each_lane()
    {
        var ideas = Ideas(SpellType.Spell_Fortify, new FortifySpellSettings());
        Assert.Equal(3, ideas.Count);
        // The lane is null in each, so the three responses differ in nothing that is checked here.
        Assert.All(ideas, idea => Assert.Equal((null, NFloat.One), (idea.Lane, idea.HowGoodItIs)));
    }

    [Fact]
    public void Card_that_is_too_expensive_or_lacks_its_settings_has_no_ideas()
    {
        // The player doesn't have 2 mana after this short run.
        Assert.Empty(Ideas(SpellType.SpawnUnit_Warrior, cost: 2));
        // A known card without its record yields no ideas at all, unlike an unknown card, which
        // gets a zero for each lane.
        settings.SpawnUnitWarrior = null;
        using var log = new LogCapture();
        Assert.Empty(Ideas(SpellType.SpawnUnit_Warrior));
        Assert.Contains("SpawnUnit_Warrior", Assert.Single(log.Errors).Text);
    }

    /// <summary>Preparation makes such cards free.</summary>
    [Fact]
    public void Free_card_whose_value_is_divided_by_its_cost_is_not_played()
    {
        // The next lines give each of the three cards something to act on: a wounded unit to heal,
        // a dead one to raise, and an enemy that cost 5 mana to hit. A score of 0 thus comes from
        // the free card and not from a lack of targets.
        mechanics.Add(UnitType.SkeletonSwordsman, new() { maxHealth = 5, AttackSettings = new() });
        mechanics.Left(-6, UnitType.SkeletonSwordsman).TakeDamage(null, 1, null);
        mechanics.Left(-6).Kill(null);
        mechanics.Add(SpellType.SpawnUnit_Warrior, new SpawnUnitSpellSettings { targets = 0, manaCost = 5 }, 0);
        mechanics.Cast(SpellType.SpawnUnit_Warrior, 9, owner: CreepOwner.RightPlayer);
        mechanics.Simulator.Run();
        using var log = new LogCapture();
        Assert.Equal(0, BestScore(SpellType.HealingWave, new HealingWaveSpellSettings()));
        Assert.Equal(0, BestScore(SpellType.Resurrection, new ResurrectionSpellSettings { DeadTime = 9 }));
        Assert.Equal(0, BestScore(SpellType.Meteor, new MeteorStrikeSpellSettings { spellRadius = 1 }));
        // Dividing by a cost of zero must not be reported as an error either.
        Assert.Empty(log.Errors);

        // Max throws on an empty list, so the card must also have at least one idea. The cost
        // stays at the default of 0.
        float BestScore(SpellType type, SpellSettings record) => Ideas(type, record).Max(idea => (float)idea.HowGoodItIs);
    }
}
