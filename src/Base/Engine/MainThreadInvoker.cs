using System.Runtime.CompilerServices;
using System.Threading;

namespace Gloamcraft.Base;

/// <summary>Runs actions on the main thread. They run in a later update, before the frame's ordinary subscribers.</summary>
public static class MainThreadInvoker
{
    public const int UpdateOrder = -10;

    private const int QuitCheckMilliseconds = 100;

    private static readonly ActionQueue ActionQueue = new();
    private static readonly List<Action> DelayedActionQueue = [];
    private static readonly ActionQueue BufferedActionQueue = new();
    private static readonly ActionQueue BufferedDelayedActionQueue = new();
    private static readonly List<DelayedInvoke> DelayedActions = [];
    private static volatile bool bufferMode;
    private static volatile int quits;

    static MainThreadInvoker()
    {
        NEngineEvents.UpdateDelegate.Subscribe(UpdateOrder, Update);
        NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, Forget);
    }

    public static bool AmIOnMainThread => AppInitializer.AmIOnMainThread;

    /// <summary>Runs the action in the next update. It may be called on any thread.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Invoke(Action action, bool wrap = true) =>
        (bufferMode ? BufferedActionQueue : ActionQueue).Add(action, wrap, 1);

    /// <summary>Runs the action one update later than <see cref="Invoke"/> does. It may be called on any thread.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void InvokeOnNextUpdate(Action action)
    {
        action = action.WrapWithExternalStackTrace(1, 3);
        if (bufferMode)
        {
            BufferedDelayedActionQueue.Add(action);
            return;
        }
        lock (DelayedActionQueue)
            DelayedActionQueue.Add(action);
    }

    /// <summary>
    /// Runs the callback after the given number of updates, or immediately if it is 0. It may only be called on the main thread.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void InvokeAfterFrames(int frames, Action? callback)
    {
        if (frames < 0 || callback == null)
            return;
        if (frames == 0)
            callback();
        else
            DelayedActions.Add(new(frames, callback.WrapWithExternalStackTrace(1, 3)));
    }

    /// <summary>
    /// Runs the function on the main thread and waits for its result. Returns the default value when the function fails or the
    /// program ends.
    /// </summary>
    public static T? InvokeBlocking<T>(Func<T> function)
    {
        if (AmIOnMainThread)
            return function();
        T? result = default;
        var quitsBefore = quits;
        var done = new SemaphoreSlim(0, 1);
        InvokeOnNextUpdate(() =>
        {
            try
            {
                result = function();
            }
            catch (Exception e)
            {
                EngineLog.Exception("Exception in a function that a thread waits for", e);
            }
            finally
            {
                done.Release();
            }
        });
        while (!done.Wait(QuitCheckMilliseconds))
        {
            if (quits != quitsBefore)
                return default;
        }
        return result;
    }

    public static void StartBufferingActions() => bufferMode = true;

    public static void EmptyOutBuffer()
    {
        // The mode is switched off first, so that new actions are added to the ordinary queues.
        bufferMode = false;
        BufferedActionQueue.ExecuteQueued(true);
        BufferedDelayedActionQueue.ExecuteQueued(true);
    }

    private static void Update()
    {
        if (bufferMode)
            EmptyOutBuffer();
        ActionQueue.ExecuteQueued(true);
        lock (DelayedActionQueue)
        {
            foreach (var action in DelayedActionQueue)
                Invoke(action, false);
            DelayedActionQueue.Clear();
        }
        RunDelayedActions();
    }

    /// <summary>
    /// Removes all waiting actions at the end of the program, because it may be started again in the same process.
    /// </summary>
    private static void Forget()
    {
        quits++;
        ActionQueue.Clear();
        BufferedActionQueue.Clear();
        BufferedDelayedActionQueue.Clear();
        lock (DelayedActionQueue)
            DelayedActionQueue.Clear();
        DelayedActions.Clear();
    }

    private static void RunDelayedActions()
    {
        // A for loop is used because callbacks may add entries.
        for (var i = 0; i < DelayedActions.Count; i++)
        {
            var entry = DelayedActions[i];
            if (entry.Frames-- > 0)
                continue;
            DelayedActions.RemoveAt(i--);
            entry.Callback();
        }
    }

    private sealed class DelayedInvoke(int frames, Action callback)
    {
        public int Frames = frames;
        public readonly Action Callback = callback;
    }
}
