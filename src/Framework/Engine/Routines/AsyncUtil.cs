using System.Collections;

namespace Gloamcraft.Framework;

public static class AsyncUtil
{
    /// <summary>Waits for the operation and calls one of the two callbacks.</summary>
    public static void ExecuteAsync(IOperation? operation, Action? onComplete, Action? onFail) =>
        MainThreadInvoker.StartRoutine(Run(operation, onComplete, onFail));

    private static IEnumerator Run(IOperation? operation, Action? onComplete, Action? onFail)
    {
        yield return operation;
        (operation is { IsDone: true } ? onComplete : onFail).CallIfNotNull();
    }
}
