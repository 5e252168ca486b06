using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Plays by rules of thumb: meets the worst threat, else adds to the best push, and lets no mana lie. Casts a spell where it
/// trades for its cost.
/// </summary>
internal sealed class SensiblePlayer(WizardPlayer player, Random random) : SimulatedPlayer(player, random)
{
    private const float Plenty = 3, Near = 0.3f;

    private static readonly BrainMechanicsSettings brain =
        SettingsProvider.DefaultProvider.GetBrainByDifficulty(AIDifficulty.HardDifficulty)!;

    private float Mana => Player.Mana;
    private bool IsFull => Player.Mana >= Player.MaxMana;

    protected override void Look()
    {
        var cards = Playable;
        if (cards.Exists(CastWell))
            return;
        var units = cards.FindAll(card => UtilThink.IsUnitCard(card) && card.SpellType != SpellType.SpawnUnit_Statue);
        if (units.Count == 0)
            return;
        var threatened = Field.AllLanes.MaxBy(Threat)!;
        if (Threat(threatened) is var threat and > 0)
            Summon(Answer(units, threat), threatened);
        else if (IsFull || Mana >= Plenty)
            Push(units);
    }

    /// <summary>The cheapest card that is a match for the threat, else the strongest.</summary>
    private static CardInfo Answer(List<CardInfo> units, float threat) =>
        units.Where(card => card.ManaCost >= threat).MinBy(card => card.ManaCost) ?? units.MaxBy(card => card.ManaCost)!;

    private void Push(List<CardInfo> units)
    {
        if (units.MaxBy(card => card.ManaCost) is { } card)
            Summon(card, Field.AllLanes.MaxBy(lane => Power(lane, Side) - Power(lane, EnemySide) + Random.NextDouble())!);
    }

    /// <summary>As far ahead as the side has come; who shoots stays behind.</summary>
    private void Summon(CardInfo card, Lane lane)
    {
        var farthest = ((SpawnUnitSpellSettings)card.Settings!).MaxDistFromWizard(Field, Side, lane);
        Cast(card, MetaDeckCommon.GetBestPositionForCreep(card, lane, Side, farthest));
    }

    /// <summary>By how much mana the enemies that have come near outweigh the lane's defenders.</summary>
    private float Threat(Lane lane)
    {
        var near = lane.GetCreeps(EnemySide)!.Where(creep => DistanceOf(creep) < Field.Grid.Width * (NFloat)Near);
        return near.Sum(Worth) - Power(lane, Side);
    }

    private static float Power(Lane lane, CreepOwner side) => lane.GetCreeps(side)!.Sum(Worth);

    /// <summary>In mana, by the health that is left.</summary>
    public static float Worth(Creep creep) =>
        (float)UtilThink.CreepPowerLevel(creep) * (0.3f + 0.7f * (float)creep.CurrentHealthPercent);

    private bool CastWell(CardInfo card)
    {
        if (UtilThink.IsUnitCard(card) && card.SpellType != SpellType.SpawnUnit_Statue)
            return false;
        var (gain, place) = BestPlace(card);
        return gain >= card.ManaCost * (IsFull ? 0.7f : 1) && Cast(card, place);
    }

    private (float Gain, NVector2 Place) BestPlace(CardInfo card) => card.SpellType switch
    {
        SpellType.LavaRift or SpellType.Meteor or SpellType.Lightning => BestSpot(card),
        SpellType.Spell_Arrows => (Killed(card, Enemies().Where(creep => DistanceOf(creep) < card.Settings!.SpellRadius)),
            default),
        SpellType.ScorchingRay => BestLane(lane => Killed(card, lane.GetCreeps(EnemySide)!)),
        SpellType.HealingWave => BestLane(lane => lane.GetCreeps(Side)!.Sum(creep => Worth(creep)
            * (float)(MathNFloat.Min(card.PrimaryAbsoluteDamage, UtilThink.CreepMissingHealth(creep)) / creep.MaxHealth))),
        // Half of what fights, for as long as the spell lasts.
        SpellType.Freeze => BestLane(lane => IsFoughtIn(lane) ? Power(lane, EnemySide) / 2 : 0),
        SpellType.Spell_Rage => BestLane(lane => IsFoughtIn(lane) ? Power(lane, Side) / 2 : 0),
        SpellType.Spell_Tornado => BestLane(lane =>
            lane.GetCreeps(EnemySide)!.Where(creep => DistanceOf(creep) < 3).Sum(Worth) / 2),
        SpellType.SpawnUnit_Statue => BeforeTheNearest(),
        SpellType.Spell_Fortify => (Player.MyWizard!.CurrentHealthPercent < (NFloat)0.7f ? card.ManaCost : 0, default),
        SpellType.Preparation => (Player.CardsInHand.Cards.Exists(IsWorthPreparing) ? card.ManaCost : 0, default),
        SpellType.Deck_DrawNextCard => (Player.CardsInHand.Cards.Count <= 3 ? card.ManaCost : 0, default),
        _ => new AIBrainV4(Player, brain).ThinkAboutAll(card, false).Select(idea =>
            ((float)idea.HowGoodItIs * 2 * card.ManaCost, idea.BestTarget)).DefaultIfEmpty().MaxBy(idea => idea.Item1),
    };

    private bool IsWorthPreparing(CardInfo card) => card.ManaCost >= 6 && card.ManaCost - 4 <= Mana - 2;

    private bool IsFoughtIn(Lane lane) =>
        lane.GetCreeps(Side)!.Exists(static creep => creep.CurrentActionType == CreepActionType.Attack);

    /// <summary>Where a strong enemy has come near, in his way.</summary>
    private (float, NVector2) BeforeTheNearest() => Enemies().Where(creep => DistanceOf(creep) < Field.Grid.HalfWidth)
        .Select(creep => (Power(creep.Lane!, EnemySide) / 2, creep.Position + creep.Forward * (NFloat)0.3f))
        .DefaultIfEmpty().MaxBy(place => place.Item1);

    private IEnumerable<Creep> Enemies() => Field.AllLanes.SelectMany(lane => lane.GetCreeps(EnemySide)!);

    private (float, NVector2) BestLane(Func<Lane, float> gain)
    {
        var lane = Field.AllLanes.MaxBy(gain)!;
        return (gain(lane), new NVector2(Player.MyWizard!.Position.x, lane.Position));
    }

    private (float, NVector2) BestSpot(CardInfo card) => Enemies().Select(centre =>
    {
        var hit = UtilThink.FindAllCreepsInRadius(centre.Lane!.GetCreeps(EnemySide)!, card.Settings!.SpellRadius, centre);
        return (Killed(card, card.SpellType == SpellType.Lightning ? hit.OrderBy(creep => -creep.MaxHealth).Take(1) : hit),
            centre.Position);
    }).DefaultIfEmpty().MaxBy(spot => spot.Item1);

    /// <summary>The mana that the card's damage takes off these units.</summary>
    private static float Killed(CardInfo card, IEnumerable<Creep> creeps) => creeps.Sum(creep =>
        (float)UtilThink.CreepPowerLevel(creep)
            * (float)(MathNFloat.Min(creep.CurrentHealth, card.PrimaryAbsoluteDamage) / creep.MaxHealth));
}
