using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Benchmarks;

/// <summary>
/// Plays by simple rules: sends a unit where it decides a fight, keeps some mana for threats but does not let it go unused, and
/// casts a spell if its effect is worth the cost.
/// </summary>
internal sealed class SensiblePlayer(WizardPlayer player, Random random) : SimulatedPlayer(player, random)
{
    private const float Plenty = 5, Near = 0.3f;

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
        if (!IsFull && Mana < Plenty && !Field.AllLanes.Exists(lane => Threat(lane) > 0))
            return;
        var (card, lane) = units.SelectMany(unit => Field.AllLanes, (unit, lane) => (unit, lane))
            .MaxBy(choice => Turn(choice.unit, choice.lane) / choice.unit.ManaCost);
        Summon(card, lane);
    }

    /// <summary>How much the card's units would improve the fights in their lanes.</summary>
    private float Turn(CardInfo card, Lane chosen)
    {
        var spell = (SpawnUnitSpellSettings)card.Settings!;
        var unit = UnitTypeLookup.Settings(spell.UnitType)!;
        return (spell.SpawnInEveryLane ? Field.AllLanes : [chosen]).Sum(lane =>
        {
            var own = Force.Of(lane.GetCreeps(Side)!);
            var enemy = Force.Of(lane.GetCreeps(EnemySide)!);
            return own.With(unit, card.LevelInfo, spell.CountPerLane).LeadOver(enemy) - own.LeadOver(enemy);
        });
    }

    /// <summary>
    /// The strength of one side's units in a lane. Units with splash damage count once for each enemy that they reach.
    /// </summary>
    private readonly record struct Force(float Attack, float AttackAround, float Health, int Count)
    {
        private const int MostReached = 3;

        public static Force Of(List<Creep> creeps) => new(
            creeps.Sum(creep => creep.Settings!.AttackSettings!.IsSplash ? 0 : (float)creep.AttackDamage),
            creeps.Sum(creep => creep.Settings!.AttackSettings!.IsSplash ? (float)creep.AttackDamage : 0),
            creeps.Sum(creep => (float)creep.CurrentHealth), creeps.Count);

        public Force With(CreepMechanicsSettings unit, LevelInfo level, int count)
        {
            var attack = (float)unit.AttackFor(level) * count;
            var isAround = unit.AttackSettings!.IsSplash;
            return new Force(Attack + (isAround ? 0 : attack), AttackAround + (isAround ? attack : 0),
                Health + (float)unit.MaxHealthFor(level) * count, Count + count);
        }

        /// <summary>The strength that remains when the weaker side is defeated. It is negative if that is this side.</summary>
        public float LeadOver(Force other)
        {
            var lead = StrengthAgainst(other) - other.StrengthAgainst(this);
            return MathF.Sign(lead) * MathF.Sqrt(MathF.Abs(lead));
        }

        private float StrengthAgainst(Force other) =>
            (Attack + AttackAround * Math.Clamp(other.Count, 1, MostReached)) * Health;
    }

    /// <summary>Summons units as far forward as allowed. Ranged units keep their distance.</summary>
    private void Summon(CardInfo card, Lane lane)
    {
        var farthest = ((SpawnUnitSpellSettings)card.Settings!).MaxDistFromWizard(Field, Side, lane);
        var attack = UnitTypeLookup.Settings(card.UnitToSpawn)!.AttackSettings!;
        if (!attack.IsMelee && lane.GetCreeps(EnemySide)! is { Count: > 0 } enemies)
            farthest = MathNFloat.Min(farthest, enemies.Min(DistanceOf) - (NFloat)attack.AttackRange);
        Cast(card, lane, MathNFloat.Max(NFloat.Zero, farthest));
    }

    /// <summary>By how much mana the enemies near the player's wizard outweigh the lane's defenders.</summary>
    private float Threat(Lane lane)
    {
        var near = lane.GetCreeps(EnemySide)!.Where(creep => DistanceOf(creep) < Field.Grid.Width * (NFloat)Near);
        return near.Sum(Worth) - Power(lane, Side);
    }

    private static float Power(Lane lane, CreepOwner side) => lane.GetCreeps(side)!.Sum(Worth);

    /// <summary>The unit's value in mana, reduced by lost health.</summary>
    public static float Worth(Creep creep) =>
        (float)UtilThink.CreepPowerLevel(creep) * (0.3f + 0.7f * (float)creep.CurrentHealthPercent);

    private bool CastWell(CardInfo card)
    {
        if (UtilThink.IsUnitCard(card) && card.SpellType is not (SpellType.SpawnUnit_Statue or SpellType.SpawnUnit_Necromancer))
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
        // These spells are worth half of the fighting units for as long as they last.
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

    /// <summary>A place in front of a strong enemy that has come near, to block its way.</summary>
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

    /// <summary>The value in mana that the card's damage takes from these units.</summary>
    private static float Killed(CardInfo card, IEnumerable<Creep> creeps) => creeps.Sum(creep =>
        (float)UtilThink.CreepPowerLevel(creep)
            * (float)(MathNFloat.Min(creep.CurrentHealth, card.PrimaryAbsoluteDamage) / creep.MaxHealth));
}
