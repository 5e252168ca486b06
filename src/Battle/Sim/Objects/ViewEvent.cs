namespace Gloamcraft.Battle;

/// <summary>
/// An event that a view displays. <see cref="State"/> is matched against the hashes of the view's animation states.
/// </summary>
public readonly struct ViewEvent
{
    public readonly ViewableBattleObject View;
    public readonly int State;
    public readonly ViewEventType Type;
    public readonly object? Data;

    public ViewEvent(ViewableBattleObject view, ViewEventType type, object? data)
    {
        View = view;
        State = type.ToHashLookup();
        Type = type;
        Data = data;
    }

    public ViewEvent(ViewableBattleObject view, string state, object? data)
    {
        View = view;
        State = StateNames.Hash(state);
        Type = ViewEventType.None;
        Data = data;
    }
}

/// <summary>
/// Receives the events of the simulation that views display. This base class ignores them; the battle view overrides it.
/// </summary>
public class IViewScheduler
{
    public virtual void NewObjectCreated(ViewableBattleObject view)
    {
    }

    public virtual void ObjectDeactivated(ViewableBattleObject view)
    {
    }

    public virtual void OnViewEvent(ViewEvent viewEvent)
    {
    }
}

public static class SpellEventTypeExtensions
{
    private static readonly int[] Hashes = Array.ConvertAll(Enum.GetNames<ViewEventType>(), StateNames.Hash);

    /// <summary>The hash of the event's name.</summary>
    public static int ToHashLookup(this ViewEventType type) => Hashes[(int)type];
}
