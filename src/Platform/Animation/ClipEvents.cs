namespace Gloamcraft.Platform;

/// <summary>Calls the methods of a clip's events when their time is reached.</summary>
internal static class ClipEvents
{
    private static readonly HashSet<(Type?, string)> Missing = [];

    /// <summary>
    /// Raises the events from the first time up to, but not including, the second. A looping clip may have restarted in between.
    /// </summary>
    public static void Raise(SceneObject target, Clip clip, float from, float to, bool loops)
    {
        if (clip.Events.Count == 0 || to <= from)
            return;
        if (!loops)
        {
            // After the end of the clip, time continues without further events.
            if (from < clip.Length)
                Raise(target, clip, from, to >= clip.Length ? float.PositiveInfinity : to);
            return;
        }

        var start = MathF.Floor(from / clip.Length) * clip.Length;
        from -= start;
        to -= start;
        while (to > clip.Length)
        {
            Raise(target, clip, from, float.PositiveInfinity);
            from = 0;
            to -= clip.Length;
        }

        Raise(target, clip, from, to);
    }

    private static void Raise(SceneObject target, Clip clip, float from, float to)
    {
        for (var i = 0; i < clip.Events.Count; i++)
        {
            var moment = clip.Events[i];
            if (moment.Time >= from && moment.Time < to && target.Alive())
                Call(target, clip, moment);
        }
    }

    private static void Call(SceneObject target, Clip clip, ClipEvent moment)
    {
        var heard = false;
        foreach (var component in target.GetComponents<Component>())
            heard |= Messages.Call(component, moment.Method, moment.Argument);
        if (!heard && Missing.Add((null, clip.Name + moment.Method)))
            EngineLog.Warning($"Nothing on '{target.Name}' has the method {moment.Method} that the clip '{clip.Name}' calls.");
    }
}
