namespace Gloamcraft.Battle;

/// <summary>
/// Decides once per tick what its unit does. A stun comes first, then an action that a spell demands, then the first thought
/// that proposes an action.
/// </summary>
public sealed class CreepBrain(Creep creep)
{
    private readonly List<AiThought> actionList = new(6);
    public readonly Creep Creep = creep;
    private NLazy<Creep?> target;

    /// <summary>
    /// The source of the current action: a spell on the unit, or one of its own thoughts. Null while the unit is stunned or
    /// has nothing to do.
    /// </summary>
    public object? Reason { get; private set; }

    /// <summary>Searched at most once per decision.</summary>
    public Creep? Target
    {
        get
        {
            if (!target.IsAssigned)
                target = new NLazy<Creep?>(true, Creep.FindTarget());
            return target.Value;
        }
    }

    public CreepAction Think()
    {
        target.ClearValue();
        Reason = null;
        if (Creep.CannotCharge)
            InterruptCharge();
        if (Creep.IsStunned)
            return StunCreepAction.Instance;
        return ActionFromSpells() ?? ActionFromThoughts() ?? DoNothingCreepAction.Instance;
    }

    /// <summary>Thoughts with equal priority keep the order in which they were added.</summary>
    public void Add(AiThought thought)
    {
        thought.Creep = Creep;
        var index = actionList.Count;
        while (index > 0 && actionList[index - 1].Priority > thought.Priority)
            index--;
        actionList.Insert(index, thought);
    }

    public bool Remove(AiThought thought)
    {
        thought.Creep = null;
        return actionList.Remove(thought);
    }

    public void Clear() => actionList.Clear();

    public void InterruptCharge()
    {
        for (var i = 0; i < actionList.Count; i++)
            actionList[i].OnChargeInterrupt();
    }

    // The most recently applied spell is asked first.
    private CreepAction? ActionFromSpells()
    {
        var spells = Creep.ActiveSpells;
        for (var i = spells.Count - 1; i >= 0; i--)
        {
            try
            {
                if (spells[i].TryGetAction(Creep) is { } action)
                {
                    Reason = spells[i];
                    return action;
                }
            }
            catch (Exception exception)
            {
                NLog.FatalError(
                    "Exception when trying to set action for creep " + Creep + " from spell: " + spells[i], exception);
            }
        }
        return null;
    }

    private CreepAction? ActionFromThoughts()
    {
        for (var i = 0; i < actionList.Count; i++)
        {
            if (actionList[i].TryToSetAction() is { } action)
            {
                Reason = actionList[i];
                return action;
            }
        }

        return null;
    }
}
