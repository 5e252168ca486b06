namespace Gloamcraft.Battle;

/// <summary>
/// Registered leaves, which composites and decorators refer to by number instead of by node. Conditions have negative
/// numbers, instant actions positive ones. All registered leaves of one agent type share two node objects per thread, which
/// are configured again on every access.
/// </summary>
public abstract partial class Behaviour<T>
{
    private static readonly Dictionary<int, Action<T>> Actions = new();
    private static readonly Dictionary<int, Predicate<T>> Conditions = new();

    public static int AddInsantAction(Action<T> action)
    {
        ArgumentNullException.ThrowIfNull(action);
        lock (Actions)
        {
            var id = Actions.Count + 1;
            Actions.Add(id, action);
            return id;
        }
    }

    public static int AddCondition(Predicate<T> condition)
    {
        ArgumentNullException.ThrowIfNull(condition);
        lock (Conditions)
        {
            var id = ~Conditions.Count;
            Conditions.Add(id, condition);
            return id;
        }
    }

    public static InstantAction<T> GetInstantAction(int actionId, T actionOwner)
    {
        var leaf = InstantAction<T>.StaticAction;
        leaf.Owner = actionOwner;
        lock (Actions)
            leaf.ActionToPerform = Actions[actionId];
        return leaf;
    }

    public static Condition<T> GetCondition(int conditionId, T conditionOwner)
    {
        var leaf = Condition<T>.StaticCondition;
        leaf.Owner = conditionOwner;
        lock (Conditions)
            leaf.IsConditionSatisfied = Conditions[conditionId];
        return leaf;
    }

    public static void ClearActions()
    {
        lock (Actions)
            Actions.Clear();
    }

    public static void ClearConditions()
    {
        lock (Conditions)
            Conditions.Clear();
    }

    /// <summary>Returns the node for a child entry, which is either a node or the number of a registered leaf.</summary>
    protected static Behaviour<T> Resolve(object child, T childOwner) => child switch
    {
        Behaviour<T> node => node,
        < 0 => GetCondition((int)child, childOwner),
        > 0 => GetInstantAction((int)child, childOwner),
        _ => throw new InvalidOperationException("childId is 0. This should never happen."),
    };

    /// <summary>Sets the owner of a new child. Throws if the child is neither a node nor a number.</summary>
    protected void Adopt(object child)
    {
        if (child is Behaviour<T> node)
            node.Owner = Owner;
        else if (child is not int)
            throw new InvalidOperationException("Adding an unsupported child to a composite");
    }
}
