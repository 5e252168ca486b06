using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Simulates a person: looks at the battle from time to time, and casts cards like one. The random numbers depend on the battle's
/// name, so a battle can be repeated.
/// </summary>
internal abstract class SimulatedPlayer(WizardPlayer player, Random random)
{
    private double nextLook;

    public int SecondsBetweenLooks { get; init; } = 1;

    protected WizardPlayer Player => player;
    protected Random Random => random;
    protected BattleLogicController Field => player.Controller!;
    protected CreepOwner Side => player.Owner;
    protected CreepOwner EnemySide => CreepOwnerUtil.GetOpposite(Side);
    protected List<CardInfo> Playable => player.CardsInHand.Cards.FindAll(card => card.CanBePlayed);

    /// <summary>
    /// Looks at random times, so that the sides don't act in the same tick. Of two units that are summoned in the same tick, the
    /// left one would always attack first.
    /// </summary>
    public void Watch(BattleSimulator battle)
    {
        if (battle.CurrentGameTimeMilliseconds < nextLook)
            return;
        nextLook = battle.CurrentGameTimeMilliseconds + (SecondsBetweenLooks - 0.5 + random.NextDouble()) * 1000;
        if (!player.AlreadyScheduled(null))
            Look();
    }

    protected abstract void Look();

    /// <summary>Casts the card at a distance from the player's own wizard. Returns whether the battle allows it.</summary>
    protected bool Cast(CardInfo card, Lane lane, NFloat distance) =>
        Cast(card, new NVector2(Player.MyWizard!.Position.x + Forward * distance, lane.Position));

    protected bool Cast(CardInfo card, NVector2 place) => Player.ScheduleSpellCasting(card, place) != null;

    protected NFloat Forward => Side == CreepOwner.LeftPlayer ? 1 : -1;
    protected NFloat DistanceOf(Creep creep) => MathNFloat.Abs(creep.Position.x - Player.MyWizard!.Position.x);
}

/// <summary>Plays any affordable card in any lane.</summary>
internal class CarelessPlayer(WizardPlayer player, Random random) : SimulatedPlayer(player, random)
{
    protected sealed override void Look()
    {
        if (Playable is { Count: > 0 } cards)
            Play(cards[Random.Next(cards.Count)]);
    }

    protected virtual void Play(CardInfo card) => Cast(card, Any(Field.AllLanes));

    protected Lane Any(List<Lane> lanes) => lanes[Random.Next(lanes.Count)];

    protected void Cast(CardInfo card, Lane lane) => Cast(card, lane, Field.Grid.Width * (NFloat)(float)Random.NextDouble());
}

internal sealed class OneLanePlayer(WizardPlayer player, Random random, int lane) : CarelessPlayer(player, random)
{
    protected override void Play(CardInfo card) => Cast(card, Field.AllLanes[lane]);
}

/// <summary>Follows the rules of the tutorials: defends every lane, and casts spells at enemies.</summary>
internal sealed class PupilPlayer(WizardPlayer player, Random random) : CarelessPlayer(player, random)
{
    protected override void Play(CardInfo card)
    {
        var enemies = Field.AllLanes.SelectMany(lane => lane.GetCreeps(EnemySide)!).OrderBy(DistanceOf).ToList();
        if (card.Settings!.IsSpell)
            _ = enemies is [var nearest, ..] && Cast(card, nearest.Position);
        else
            Cast(card, enemies.Find(enemy => enemy.Lane!.GetCreeps(Side)!.Count == 0)?.Lane ?? Any(Field.AllLanes));
    }
}

/// <summary>Plays the most expensive affordable unit, always in the same lane, and ignores the other lanes.</summary>
internal sealed class RushPlayer(WizardPlayer player, Random random) : SimulatedPlayer(player, random)
{
    private readonly int lane = random.Next(3);

    protected override void Look()
    {
        var target = Field.AllLanes[lane];
        var units = Playable.FindAll(UtilThink.IsUnitCard);
        if (units.MaxBy(card => card.ManaCost) is { } unit)
            Cast(unit, target, ((SpawnUnitSpellSettings)unit.Settings!).MaxDistFromWizard(Field, Side, target));
        else if (Player.Mana >= Player.MaxMana && Playable is [var spell, ..])
            Cast(spell, target, Field.Grid.HalfWidth);
    }
}
