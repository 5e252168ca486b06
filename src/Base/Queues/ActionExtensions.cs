using System.Runtime.CompilerServices;

namespace Gloamcraft.Base;

public static class ActionExtensions
{
    public static void CallIfNotNull(this Action? action) => action?.Invoke();

    public static void CallIfNotNull<T>(this Action<T>? action, T arg) => action?.Invoke(arg);

    public static void CallIfNotNull<T1, T2>(this Action<T1, T2>? action, T1 arg1, T2 arg2) => action?.Invoke(arg1, arg2);

    /// <summary>
    /// Returns an action that runs this one. If it fails, the report includes the stack trace of the code that has scheduled it.
    /// The trace begins <paramref name="skipFrames"/> above the caller.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static Action WrapWithExternalStackTrace(this Action action, int skipFrames, int traceFrames)
    {
        var frames = StackTraceUtil.GetCurrentExecutionStackTrace(skipFrames, traceFrames);
        return () =>
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                NLog.FatalError(e.Message, e, null, frames);
            }
        };
    }
}
