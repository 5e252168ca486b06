using System.Collections;

namespace Gloamcraft.Platform;

/// <summary>All running routines, oldest first.</summary>
internal static class RoutineRunner
{
    private static readonly List<Routine> Running = [];

    public static Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        (owner.Routines ??= []).Add(routine);
        routine.Step();
        if (!routine.IsDone)
            Running.Add(routine);
        return routine;
    }

    /// <summary>One step each. Routines that started in this frame have had theirs.</summary>
    public static void Run(bool endOfFrame)
    {
        var count = Running.Count;
        for (var i = 0; i < count; i++)
        {
            if (Running[i].WaitsForEndOfFrame == endOfFrame && (endOfFrame || Running[i].LastStep != Clock.Frame))
                Running[i].Step();
        }
        var kept = 0;
        for (var i = 0; i < Running.Count; i++)
        {
            if (!Running[i].IsDone)
                Running[kept++] = Running[i];
        }
        Running.RemoveRange(kept, Running.Count - kept);
    }

    public static void Clear() => Running.Clear();
}
