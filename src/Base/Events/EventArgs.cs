using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Base;

/// <summary>The arguments of an event, and the object that currently handles it.</summary>
public class EventArgs(IEventDispatcher? targetObject, bool bubbles, bool cancelable)
{
    private bool consumed;

    /// <summary>Whether <see cref="Consume"/> has an effect.</summary>
    public bool Cancelable = cancelable;

    /// <summary>Whether the event is also raised on the parent dispatcher.</summary>
    public bool Bubbles = bubbles;

    /// <summary>The object on which the event was raised.</summary>
    public IEventDispatcher? OriginalTarget { get; set; } = targetObject;

    /// <summary>The object whose handlers are running.</summary>
    public IEventDispatcher? CurrentTarget { get; set; }

    public bool Consumed => consumed;

    public void Consume() => consumed |= Cancelable;

    public bool GetFirstInPropagationChain<T>([MaybeNullWhen(false)] out T result, Predicate<T>? predicate = null)
        where T : class
    {
        result = null;
        for (var at = OriginalTarget; at != null && result == null; at = Next(at))
            result = Match(at, predicate);
        return result != null;
    }

    public bool GetLastInPropagationChain<T>([MaybeNullWhen(false)] out T result, Predicate<T>? predicate = null)
        where T : class
    {
        result = null;
        for (var at = OriginalTarget; at != null; at = Next(at))
            result = Match(at, predicate) ?? result;
        return result != null;
    }

    public LinkedList<T> GetAllInPropagationChain<T>(Predicate<T>? predicate = null)
        where T : class
    {
        var all = new LinkedList<T>();
        for (var at = OriginalTarget; at != null; at = Next(at))
        {
            if (Match(at, predicate) is { } match)
                all.AddLast(match);
        }
        return all;
    }

    private static T? Match<T>(IEventDispatcher dispatcher, Predicate<T>? predicate)
        where T : class =>
        dispatcher is T match && (predicate == null || predicate(match)) ? match : null;

    /// <summary>Returns the next dispatcher. Bubbling stops at the current target.</summary>
    private IEventDispatcher? Next(IEventDispatcher at) => ReferenceEquals(at, CurrentTarget) ? null : at.ParentEventDispatcher;
}

/// <summary>Contains the result of a request.</summary>
public class EventArgsWithStatus(IEventDispatcher? target, bool isStatusOK, int status, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public bool IsStatusOK { get; set; } = isStatusOK;

    public int Status { get; set; } = status;
}
