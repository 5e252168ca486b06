/*
 * Runs the steps of a frame over lists of components, one list for each kind of callback, and
 * keeps a queue of components that wait for their start. Join and Leave use the callback flags of
 * a component's type to choose its lists. Tell then walks one list and sends each call through
 * Guard, so an exception is logged and the loop goes on.
 */
namespace Gloamcraft.Platform;

/// <summary>The callbacks of all active components and the steps of the frame that call them.</summary>
internal static class World
{
    public static readonly CallbackList Focus = new();
    public static readonly CallbackList Pause = new();
    public static readonly CallbackList Quit = new();

    private static readonly CallbackList Updates = new();
    private static readonly CallbackList LateUpdates = new();
    private static readonly CallbackList GuiEvents = new();

    /// <summary>
    /// Holds the same list objects as the fields above. Static fields are initialized in textual
    /// order, so this table must stay below them or it would capture nulls.
    /// </summary>
    private static readonly (FrameCallbacks Callback, CallbackList Listeners)[] Lists =
    [
        (FrameCallbacks.Update, Updates), (FrameCallbacks.LateUpdate, LateUpdates), (FrameCallbacks.GuiEvent, GuiEvents),
        (FrameCallbacks.Focus, Focus), (FrameCallbacks.Pause, Pause), (FrameCallbacks.Quit, Quit),
    ];

    private static readonly Stack<List<Component>> Scratch = new();
    private static readonly List<Component> Starting = [];

    /// <summary>Schedules <see cref="Component.EngineStart"/> for the next step that runs it.</summary>
    public static void QueueStart(Component component) => Starting.Add(component);

    /// <summary>Starts all waiting components, including those that are created meanwhile.</summary>
    public static void RunStarts()
    {
        // Begin may queue more components. The count is read again on each pass, so they start in
        // this run, whereas a foreach would throw.
        for (var i = 0; i < Starting.Count; i++)
        {
            var component = Starting[i];
            // Cleared for skipped components too, because their entries are dropped below.
            component.WaitsForStart = false;
            if (component.IsOn && !component.IsStarted)
                component.Begin();
        }
        Starting.Clear();
    }

    public static void RunUpdates() => Tell(Updates, static component => component.EngineUpdate());

    public static void RunLateUpdates() => Tell(LateUpdates, static component => component.EngineLateUpdate());

    public static void Deliver(GuiEvent guiEvent) => Tell(GuiEvents, component => component.EngineGuiEvent(guiEvent));

    public static void Tell(CallbackList listeners, Action<Component> notice)
    {
        // Begin and End must enclose the loop. Guard catches what a callback throws, so End is
        // still reached.
        listeners.Begin();
        for (var i = 0; i < listeners.Count; i++)
        {
            // An entry can be null and is then skipped.
            if (listeners[i] is { } component)
                Guard(component, notice);
        }
        listeners.End();
    }

    public static void Join(Component component)
    {
        // A type with the flags Update and Quit enters two lists. Leave repeats this test to find
        // them again.
        foreach (var (callback, listeners) in Lists)
        {
            if ((component.Type.Callbacks & callback) != 0)
                listeners.Add(component);
        }
    }

    public static void Leave(Component component)
    {
        foreach (var (callback, listeners) in Lists)
        {
            if ((component.Type.Callbacks & callback) != 0)
                listeners.Remove(component);
        }
    }

    /// <summary>Runs a callback. An exception is logged and doesn't affect other components.</summary>
    public static void Guard(Component component, Action<Component> callback)
    {
        try
        {
            callback(component);
        }
        catch (Exception error)
        {
            Report(component, error);
        }
    }

    public static void Report(Component? component, Exception error)
    {
        // Without an owner, the text reads like "Door on 'nothing'".
        var place = component == null ? "the engine"
            : $"{component.GetType().Name} on '{component.Owner?.NameForMessages ?? "nothing"}'";
        EngineLog.Exception($"Exception in {place}: {error.Message}", error);
    }

    /// <summary>Returns a list that must be returned after use. There are several, because callbacks may be nested.</summary>
    public static List<Component> Rent() => Scratch.TryPop(out var list) ? list : [];

    public static void Return(List<Component> list)
    {
        // Emptied first, so that Rent hands out only empty lists. The caller must not use the list
        // afterwards, since the next Rent may give it to other code.
        list.Clear();
        Scratch.Push(list);
    }

    public static void Clear()
    {
        Starting.Clear();
        foreach (var (_, listeners) in Lists)
            listeners.Clear();
    }
}
