namespace Gloamcraft.Battle;

/// <summary>
/// A leaf that reads the battle or casts a card for its bot. Every peer repeats a bot's decisions, so the number and order of
/// a leaf's random draws must not change.
/// </summary>
public abstract partial class WizardBehaviour : Behaviour<WizardAgent>
{
    public WizardPlayer WizardPlayer => Owner.WizardPlayer;

    public RandomnessProvider RandomnessProvider => Owner.WizardPlayer.RandomnessProvider;

    public WizardCreep MyWizardCreep => WizardPlayer.MyWizard!;

    protected CreepOwner Side => WizardPlayer.Owner;

    protected CreepOwner EnemySide => WizardPlayer.EnemyWizard!.Owner;

    protected List<CardInfo> Hand => WizardPlayer.CardsInHand.Cards;

    protected static List<Lane> Lanes => CurrentBattle.Controller.AllLanes;

    /// <summary>Two leaves can choose the same card in one turn. Its second cast would be refused with an error.</summary>
    public void ScheduleSpellCasting(CardInfo cardInfo, NVector2 position)
    {
        if (!cardInfo.AlreadyScheduled)
            WizardPlayer.ScheduleSpellCasting(cardInfo, position);
    }

    protected static Status Answer(bool holds) => holds ? Status.Success : Status.Failure;

    protected List<Creep> OwnCreeps(Lane lane) => lane.GetCreeps(Side)!;

    protected List<Creep> EnemyCreeps(Lane lane) => lane.GetCreeps(EnemySide)!;

    protected static bool Has(List<Creep> creeps, UnitType type) => creeps.Exists(creep => creep.Type == type);

    /// <summary>The first card of that type, whether or not it can be played.</summary>
    protected CardInfo? FirstCard(SpellType type) => Hand.Find(card => card.SpellType == type);

    /// <summary>Casts the card of the idea if there is enough mana, and otherwise does nothing.</summary>
    protected void Execute(AIIdea idea)
    {
        if (idea.Card.CanBePlayed)
            ScheduleSpellCasting(idea.Card, idea.Response.BestTarget);
    }

    /// <summary>A position in the lane with the x coordinate of the bot's wizard.</summary>
    protected NVector2 LaneCastPosition(Lane lane)
    {
        var wizard = MyWizardCreep.Position;
        return new NVector2(wizard.x, wizard.y + lane.Position);
    }

    /// <summary>
    /// Puts the first lane with a unit of the type into the list. An earlier lane that is not crowded ends the search.
    /// </summary>
    protected Status FindCrowdedLane(List<Lane> targetLane, UnitType friendlyCreep, Predicate<Lane> isCrowded)
    {
        targetLane.Clear();
        foreach (var lane in Lanes)
        {
            if (!isCrowded(lane))
                return Status.Failure;
            if (!Has(OwnCreeps(lane), friendlyCreep))
                continue;
            targetLane.Add(lane);
            return Status.Success;
        }
        return Status.Failure;
    }
}

/// <summary>Always fails, so that a selector continues with its next child.</summary>
public class DebugBehaviour : WizardBehaviour
{
    protected override Status Update() => Status.Failure;
}
