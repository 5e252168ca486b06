namespace Gloamcraft.Battle;

/// <summary>Casts that have been scheduled but not played yet. Their mana is reserved but not paid.</summary>
public partial class WizardPlayer
{
    /// <summary>The total displayed cost of all scheduled cards.</summary>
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
        if (action == null && !Simulator.HostServices.Host.IsSpectating)
            return null;
        if (action != null)
            scheduledActions.Remove(action);
        ManaModfiersChanged.Dispatch();
        return action;
    }

    /// <summary>If <paramref name="card"/> is null, returns whether any card is scheduled.</summary>
    public bool AlreadyScheduled(CardInfo? card) => card == null ? scheduledActions.Count > 0 : GetScheduledAction(card) != null;

    /// <summary>The mana available for a card. If the card is scheduled itself, its own reservation is not subtracted.</summary>
    public int ManaForCard(CardInfo card) => ManaTimer.AvailableMana + (AlreadyScheduled(card) ? card.DisplayedManaCost : 0);

    public bool CardCanBeCasted(CardInfo? card) => card != null && !AlreadyScheduled(card);

    public bool SpellCanBeCasted(CardInfo? card, NVector2 position) =>
        CardCanBeCasted(card) && Controller!.Grid.IsInGrid(position)
        && card!.CreateSpell(position, null) is { CanBeCasted: true };

    /// <summary>
    /// Cancels scheduled casts whose targets no longer exist. If a cancelled cast still arrives in a tick, it is played
    /// normally.
    /// </summary>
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
