using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Plays like a person of a certain kind: looks at the battle now and then, and casts as a hand would. The chances are those
/// of the battle's name, so that a battle can be played again.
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
    /// Never in step with the other side: of two units that come in the same moment, the left one strikes first.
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

    /// <summary>Answers whether the battle allows it. The distance is that from the own wizard.</summary>
    protected bool Cast(CardInfo card, Lane lane, NFloat distance) =>
        Cast(card, new NVector2(Player.MyWizard!.Position.x + Forward * distance, lane.Position));

    protected bool Cast(CardInfo card, NVector2 place) => Player.ScheduleSpellCasting(card, place) != null;

    protected NFloat Forward => Side == CreepOwner.LeftPlayer ? 1 : -1;
    protected NFloat DistanceOf(Creep creep) => MathNFloat.Abs(creep.Position.x - Player.MyWizard!.Position.x);
}

/// <summary>Any card that can be paid, into any lane.</summary>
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

/// <summary>Knows what the lessons say: leave no lane to the enemy, and cast spells at somebody.</summary>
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
