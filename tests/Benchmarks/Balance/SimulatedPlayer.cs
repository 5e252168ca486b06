using Gloamcraft.Battle;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Plays like a person of a certain kind: looks at the battle now and then, and casts as a hand would. The chances are those
/// of the battle's name, so that a battle can be played again.
/// </summary>
internal abstract class SimulatedPlayer(WizardPlayer player, Random random)
{
    public int SecondsBetweenLooks { get; init; } = 1;

    protected WizardPlayer Player => player;
    protected Random Random => random;
    protected BattleLogicController Field => player.Controller!;
    protected CreepOwner Side => player.Owner;
    protected CreepOwner EnemySide => CreepOwnerUtil.GetOpposite(Side);
    protected List<CardInfo> Playable => player.CardsInHand.Cards.FindAll(card => card.CanBePlayed);

    public void Watch(BattleSimulator battle)
    {
        if (battle.CurrentGameTimeMilliseconds % (SecondsBetweenLooks * 1000) == 0 && !player.AlreadyScheduled(null))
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
internal sealed class CarelessPlayer(WizardPlayer player, Random random, bool knowsOneLane) : SimulatedPlayer(player, random)
{
    protected override void Look()
    {
        if (Playable is { Count: > 0 } cards)
        {
            var lane = Field.AllLanes[knowsOneLane ? 0 : Random.Next(Field.AllLanes.Count)];
            Cast(cards[Random.Next(cards.Count)], lane, Field.Grid.Width * (NFloat)(float)Random.NextDouble());
        }
    }
}
