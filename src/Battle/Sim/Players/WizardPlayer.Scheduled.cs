namespace Gloamcraft.Battle;

/// <summary>Casts that are under way. Their mana is reserved, not yet paid.</summary>
public partial class WizardPlayer
{
    /// <summary>The displayed cost of all scheduled cards.</summary>
    public int ReservedMana
    {
        get
        {
            var sum = 0;
            for (var i = 0; i < scheduledActions.Count; i++)
                sum += scheduledActions[i].Card!.DisplayedManaCost;
            return sum;
        }
    }

    public void ScheduleAction(SpellAction action)
    {
        scheduledActions.Add(action);
        ManaModfiersChanged.Dispatch();
    }

    public SpellAction? GetScheduledAction(CardInfo? card)
    {
        for (var i = 0; i < scheduledActions.Count; i++)
        {
            if (scheduledActions[i].Card == card)
                return scheduledActions[i];
        }

        return null;
    }

    public SpellAction? RemoveScheduledAction(CardInfo? card)
    {
        var action = GetScheduledAction(card);
        if (action == null && !Simulator.Surroundings.Host.IsSpectating)
            return null;
        if (action != null)
            scheduledActions.Remove(action);
        ManaModfiersChanged.Dispatch();
        return action;
    }

    /// <summary>Without a card: whether anything is scheduled.</summary>
    public bool AlreadyScheduled(CardInfo? card) => card == null ? scheduledActions.Count > 0 : GetScheduledAction(card) != null;

    /// <summary>A scheduled card does not count against itself.</summary>
    public int ManaForCard(CardInfo card) => ManaTimer.AvailableMana + (AlreadyScheduled(card) ? card.DisplayedManaCost : 0);

    public bool CardCanBeCasted(CardInfo? card) => card != null && !AlreadyScheduled(card);

    public bool SpellCanBeCasted(CardInfo? card, NVector2 position) =>
        CardCanBeCasted(card) && Controller!.Grid.IsInGrid(position)
        && card!.CreateSpell(position, null) is { CanBeCasted: true };

    /// <summary>Gives up the casts whose targets are gone. If one comes back in a tick, it is played like any other.</summary>
    public void CheckScheduledActions()
    {
        for (var i = 0; i < scheduledActions.Count;)
        {
            var action = scheduledActions[i];
            if (action.Spell is { CanBeCasted: false, AllTargetsEliminated: true })
            {
                RemoveScheduledAction(action.Card);
                OnCardFailed(action);
            }
            else
            {
                i++;
            }
        }
    }
}
