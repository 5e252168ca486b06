using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Starts routines for code that isn't a component.</summary>
public static class MainThreadRoutines
{
    extension(MainThreadInvoker)
    {
        /// <summary>
        /// Runs the routine on the component that forwards the engine's callbacks. It may only be called on the main thread.
        /// </summary>
        public static Routine StartRoutine(IEnumerator routine) => NEngineProxy.Instance.StartRoutine(routine);
    }
}
