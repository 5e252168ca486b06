namespace Gloamcraft.Battle;

/// <summary>
/// Plays into the weakest lane that holds a unit of the given type, unless that lane is already the strongest one with a
/// tank.
/// </summary>
public class ChooseAndExecuteOptimalLaneBehaviour(
    List<AIIdea> possibilities, UnitType unitType, float laneStrongerByAtLeastFactor, List<UnitType>? tankTypes) : WizardBehaviour
{
    private readonly NFloat laneStrongerByAtLeastFactor = laneStrongerByAtLeastFactor;

    protected override Status Update()
    {
        var lane = FindLane();
        // This must be called even when no lane was found, because it draws random numbers.
        var strongest = MetaDeckCommon.PickStrongestLaneWithTank(Side, EnemySide, laneStrongerByAtLeastFactor, tankTypes);
        if (lane == null || lane == strongest)
            return Status.Failure;
        var index = possibilities.FindLastIndex(idea => idea.Response.Lane is { } target && target.Position == lane.Position);
        if (index < 0)
            return Status.Failure;
        Execute(possibilities[index]);
        return Status.Success;
    }

    internal Lane? FindLane()
    {
        Lane? weakest = null;
        var least = 0L;
        foreach (var lane in Lanes)
        {
            if (!Has(OwnCreeps(lane), unitType))
                continue;
            var health = 0L;
            foreach (var creep in lane.GetAllCreeps(Side))
                health += (long)creep.CurrentHealth;
            if (weakest != null && health >= least)
                continue;
            weakest = lane;
            least = health;
        }
        return weakest;
    }
}

/// <summary>Collects the enemy's Catapults and Wraiths, Catapults first.</summary>
public class IdentifyThreatBehaviour(List<Creep> threat) : WizardBehaviour
{
    private static readonly Comparison<Creep> WraithsLast =
        static (a, b) => (a.Type == UnitType.Wraith).CompareTo(b.Type == UnitType.Wraith);

    protected override Status Update()
    {
        CheckThreat();
        return Answer(threat.Count > 0);
    }

    internal void CheckThreat()
    {
        threat.Clear();
        foreach (var lane in Lanes)
        {
            foreach (var creep in EnemyCreeps(lane))
            {
                if (creep.Type is UnitType.Wraith or UnitType.Catapult)
                    threat.Add(creep);
            }
        }
        UnstableSort.Sort(threat, WraithsLast);
    }
}

/// <summary>Casts the first play that would kill one of the threats.</summary>
public class ChooseAndExecuteRemoveThreatBehaviour(List<AIIdea> possibilities, List<Creep> threat) : WizardBehaviour
{
    protected override Status Update()
    {
        var all = new List<Creep>();
        foreach (var lane in Lanes)
            all.AddRange(EnemyCreeps(lane));
        foreach (var creep in threat)
        {
            foreach (var idea in possibilities)
            {
                if (!Killed(idea, all).Contains(creep))
                    continue;
                Execute(idea);
                return Status.Success;
            }
        }
        return Status.Failure;
    }

    private List<Creep> Killed(AIIdea idea, List<Creep> all)
    {
        var candidates = idea.Response.Lane is { } lane ? EnemyCreeps(lane) : all;
        var settings = idea.Card.Settings!;
        // Arrows start at the bot's own wizard, whatever their target is.
        var hit = idea.Card.SpellType == SpellType.Spell_Arrows
            ? UtilThink.FindAllCreepsInRadiusOfArrows(candidates, settings.SpellRadius, MyWizardCreep.Position)
            : UtilThink.FindAllCreepsInRadius(candidates, settings.SpellRadius, idea.Response.BestTarget);
        return CommonSpellUtilities.UnitsDied(hit, settings.PrimaryDamage!.AbsoluteDamage);
    }
}

/// <summary>Keeps only the plays for the lane where the enemy's damage exceeds the bot's own by the most.</summary>
public class SelectOnlyEndangeredLane(List<AIIdea> possibilities) : WizardBehaviour
{
    protected override Status Update()
    {
        var endangered = Lanes[0];
        var strength = LaneStrength(endangered);
        foreach (var lane in Lanes)
        {
            var other = LaneStrength(lane);
            if (other <= strength)
                continue;
            endangered = lane;
            strength = other;
        }
        possibilities.RemoveAll(idea => idea.Response.Lane is { } lane && lane.Position != endangered.Position);
        return Status.Success;
    }

    internal NFloat LaneStrength(Lane lane) =>
        UtilThink.GetTotalDamage(EnemyCreeps(lane)) - UtilThink.GetTotalDamage(OwnCreeps(lane));
}
