using System.Collections;

namespace Gloamcraft.Platform;

/// <summary>All running routines, with the oldest first.</summary>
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

    /// <summary>
    /// Runs one step of each routine. Those that were started in this frame are skipped, because they have already run.
    /// </summary>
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
