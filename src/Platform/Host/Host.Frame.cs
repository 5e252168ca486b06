namespace Gloamcraft.Platform;

public static partial class Host
{
    /// <summary>If the time between two frames is longer than this, the system was in sleep mode.</summary>
    private static readonly TimeSpan LongestGap = TimeSpan.FromSeconds(10);

    private static DateTime lastFrame;

    internal static void NotifyFocus(bool focused)
    {
        World.Tell(World.Focus, component => component.EngineFocus(focused));
        if (!focused)
            Preferences.Save();
    }

    /// <summary>Passes an input event to every component that handles them.</summary>
    internal static void Deliver(GuiEvent guiEvent) => World.Deliver(guiEvent);

    private static void Frame(double seconds)
    {
        Clock.Advance(seconds);
        DetectSleep();
        Each(static part => part.Notices());
        Each(static part => part.Input());
        Scenes.Apply();
        World.RunStarts();
        World.RunUpdates();
        Scenes.ReportStarted();
        RoutineRunner.Run(endOfFrame: false);
        Each(static part => part.Animate());
        World.RunStarts();
        World.RunLateUpdates();
        Each(static part => part.Render());
        RoutineRunner.Run(endOfFrame: true);
        Destruction.Sweep();
        Each(static part => part.Present());
    }

    private static void DetectSleep()
    {
        var before = lastFrame;
        lastFrame = Clock.UtcNow;
        if (lastFrame - before <= LongestGap)
            return;
        Clock.AsOf(before, static () => World.Tell(World.Pause, static component => component.EnginePause(true)));
        World.Tell(World.Pause, static component => component.EnginePause(false));
    }

    private static void Each(Action<FramePart> turn)
    {
        foreach (var part in Parts)
            Guard(part, turn);
    }

    private static void Guard(FramePart part, Action<FramePart> turn)
    {
        try
        {
            turn(part);
        }
        catch (Exception error)
        {
            EngineLog.Exception($"Exception in {part.GetType().Name}: {error.Message}", error);
        }
    }
}
