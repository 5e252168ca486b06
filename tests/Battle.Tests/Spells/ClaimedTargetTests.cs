using System.Linq;

namespace Gloamcraft.Battle.Tests;

/// <summary>The targets of another player's cast are received over the network, and a modified client can name any.</summary>
public class ClaimedTargetTests : IDisposable
{
    private const SpellType Card = SpellType.Meteor;
    private const int AimedAgo = 1050;

    private readonly SpellMechanics mechanics = new();

    public void Dispose() => mechanics.Dispose();

    private void Deal(SpellSettings record)
    {
        record.primaryDamage = new() { absoluteDamage = 10, Timing = SpellTiming.Instant };
        var player = mechanics.Simulator.LeftPlayer!;
        var card = mechanics.Add(Card, record, 1).CreateCard(player);
        player.Deck.CardList.Add(card);
        player.CardsInHand.Cards.Add(card);
    }

    /// <summary>Plays the card at the middle of the field.</summary>
    private void Play(IEnumerable<long> targets, long notBefore)
    {
        var player = mechanics.Simulator.LeftPlayer!;
        var action = new RemoteAction { owner = CreepOwner.LeftPlayer, location = new(), notBeforeTick = notBefore };
        action.initialTargets.AddRange(targets);
        using (CurrentBattle.Enter(mechanics.Simulator))
            player.PlayCard(new SpellAction(action, player));
        mechanics.Simulator.Run();
    }

    private static int Hits(Creep creep) => MathNFloat.RoundToInt((creep.MaxHealth - creep.CurrentHealth) / 10);

    public static TheoryData<SpellSettings, string> Cards => new()
    {
        { new MeteorStrikeSpellSettings { spellRadius = 1 }, "111000" },
        { new LightningSpellSettings { spellRadius = 1, extraTargetSettings = ExtraTargetSettings.MaxHealth }, "100000" },
        { new MeteorStrikeSpellSettings { isSingleTargetSpell = true }, "100000" },
    };

    [Theory]
    [MemberData(nameof(Cards))]
    public void Cast_hits_only_units_in_reach_whatever_targets_the_client_sends(SpellSettings record, string hits)
    {
        Deal(record);
        Creep[] enemies =
        [
            mechanics.Right(0), mechanics.Right(0.5f), mechanics.Right(-1),
            mechanics.Right(4), mechanics.Right(0, lane: 1), mechanics.Right(0, lane: -1),
        ];
        mechanics.Simulator.Run();
        var everybody = Enumerable.Range(-10, 500).Select(id => (long)id);
        Play(everybody.Concat(everybody), 0);
        Assert.Equal(hits, string.Concat(enemies.Select(Hits)));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(20_000, 1)]
    [InlineData(-2000, 0)]
    public void Unit_that_was_in_reach_when_aimed_at_is_hit_after_it_has_moved(int delay, int hits)
    {
        Deal(new MeteorStrikeSpellSettings { spellRadius = 1 });
        var enemy = mechanics.Right(6);
        mechanics.Simulator.Run(60);
        enemy.SetPosition(mechanics.At(0));
        mechanics.Simulator.Run();
        var aimed = mechanics.Simulator.CurrentGameTimeMilliseconds;
        enemy.SetPosition(mechanics.At(6));
        mechanics.Simulator.Run((AimedAgo + Math.Max(0, delay)) / Tick.DiscreteTickSize);
        Play([enemy.InstanceId], aimed + AimedAgo + Math.Min(0, delay));
        Assert.Equal(hits, Hits(enemy));
    }
}
