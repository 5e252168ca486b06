namespace Gloamcraft.Platform;

/// <summary>Everything awake, and the steps of the frame that call it.</summary>
internal static class World
{
    private static readonly Stack<List<Component>> Scratch = new();
    private static readonly List<Component> Starting = [];

    public static readonly CallbackList Updates = new();
    public static readonly CallbackList LateUpdates = new();
    public static readonly CallbackList GuiEvents = new();
    public static readonly CallbackList Focus = new();
    public static readonly CallbackList Pause = new();
    public static readonly CallbackList Quit = new();

    /// <summary>An enabled component that has not started waits for the next starting step.</summary>
    public static void QueueStart(Component component) => Starting.Add(component);

    /// <summary>Starts what waits, and what that creates, until none is left.</summary>
    public static void RunStarts()
    {
        for (var i = 0; i < Starting.Count; i++)
        {
            var component = Starting[i];
            component.WaitsForStart = false;
            if (component.IsOn && !component.IsStarted)
                component.Begin();
        }
        Starting.Clear();
    }

    public static void RunUpdates()
    {
        Updates.Begin();
        for (var i = 0; i < Updates.Count; i++)
        {
            var component = Updates[i];
            try
            {
                component?.EngineUpdate();
            }
            catch (Exception error)
            {
                Report(component, error);
            }
        }
        Updates.End();
    }

    public static void RunLateUpdates()
    {
        LateUpdates.Begin();
        for (var i = 0; i < LateUpdates.Count; i++)
        {
            var component = LateUpdates[i];
            try
            {
                component?.EngineLateUpdate();
            }
            catch (Exception error)
            {
                Report(component, error);
            }
        }
        LateUpdates.End();
    }

    public static void Deliver(GuiEvent guiEvent)
    {
        GuiEvents.Begin();
        for (var i = 0; i < GuiEvents.Count; i++)
        {
            var component = GuiEvents[i];
            try
            {
                component?.EngineGuiEvent(guiEvent);
            }
            catch (Exception error)
            {
                Report(component, error);
            }
        }
        GuiEvents.End();
    }

    /// <summary>For the rare notices.</summary>
    public static void Tell(CallbackList listeners, Action<Component> notice)
    {
        listeners.Begin();
        for (var i = 0; i < listeners.Count; i++)
        {
            if (listeners[i] is { } component)
                Guard(component, notice);
        }
        listeners.End();
    }

    public static void Join(Component component)
    {
        var callbacks = component.Type.Callbacks;
        if (callbacks == FrameCallbacks.None)
            return;
        if ((callbacks & FrameCallbacks.Update) != 0)
            Updates.Add(component);
        if ((callbacks & FrameCallbacks.LateUpdate) != 0)
            LateUpdates.Add(component);
        if ((callbacks & FrameCallbacks.GuiEvent) != 0)
            GuiEvents.Add(component);
        if ((callbacks & FrameCallbacks.Focus) != 0)
            Focus.Add(component);
        if ((callbacks & FrameCallbacks.Pause) != 0)
            Pause.Add(component);
        if ((callbacks & FrameCallbacks.Quit) != 0)
            Quit.Add(component);
    }

    public static void Leave(Component component)
    {
        var callbacks = component.Type.Callbacks;
        if (callbacks == FrameCallbacks.None)
            return;
        if ((callbacks & FrameCallbacks.Update) != 0)
            Updates.Remove(component);
        if ((callbacks & FrameCallbacks.LateUpdate) != 0)
            LateUpdates.Remove(component);
        if ((callbacks & FrameCallbacks.GuiEvent) != 0)
            GuiEvents.Remove(component);
        if ((callbacks & FrameCallbacks.Focus) != 0)
            Focus.Remove(component);
        if ((callbacks & FrameCallbacks.Pause) != 0)
            Pause.Remove(component);
        if ((callbacks & FrameCallbacks.Quit) != 0)
            Quit.Remove(component);
    }

    /// <summary>One failing callback stops nobody else.</summary>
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
        var place = component == null ? "the engine"
            : $"{component.GetType().Name} on '{component.Owner?.NameForMessages ?? "nothing"}'";
        Host.LogError($"Exception in {place}: {error.Message}", error);
    }

    /// <summary>A list to fill and give back; callbacks may nest, so there are several.</summary>
    public static List<Component> Rent() => Scratch.TryPop(out var list) ? list : [];

    public static void Return(List<Component> list)
    {
        list.Clear();
        Scratch.Push(list);
    }

    public static void Clear()
    {
        Starting.Clear();
        foreach (var list in (CallbackList[])[Updates, LateUpdates, GuiEvents, Focus, Pause, Quit])
            list.Clear();
    }
}
