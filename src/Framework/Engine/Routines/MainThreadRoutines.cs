using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Routines for code that is no component.</summary>
public static class MainThreadRoutines
{
    extension(MainThreadInvoker)
    {
        /// <summary>Runs the routine on the relay of the engine's callbacks. Main thread.</summary>
        public static Routine StartRoutine(IEnumerator routine) => NEngineProxy.Instance.StartRoutine(routine);
    }
}
