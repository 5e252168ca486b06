namespace Gloamcraft.Battle;

/// <summary>Something a view shows. <see cref="State"/> is compared with the hashes of the view's animation states.</summary>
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

/// <summary>Hears what happens in the simulation. This one does nothing; the battle view has its own.</summary>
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
