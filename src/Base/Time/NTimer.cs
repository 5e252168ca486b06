namespace Gloamcraft.Base;

/// <summary>
/// Timers that use the clock of the process. They can be started and stopped on any thread. Callbacks run on the main thread
/// during the engine's update. Times are in UTC, so daylight saving time has no effect.
/// </summary>
public static class NTimer
{
    private static readonly OrderedList<NTimerInfo> TimeQueue = new((a, b) => a.TimeToExecuteAt.CompareTo(b.TimeToExecuteAt));
    private static readonly List<NTimerInfo> ListToExecuteInCurrentUpdate = [];
    private static readonly List<NTimerInfo> ListToStartAgain = [];

    static NTimer()
    {
        NEngineEvents.UpdateDelegate.Subscribe(Update);
        NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, Forget);
    }

    /// <summary>Runs the callback once after a delay in seconds, but not before the next update.</summary>
    public static ITimerInfo Start(double delay, Action callback) => Enqueue(new(NTime.UtcNow.AddSeconds(delay), callback));

    public static ITimerInfo StartAt(DateTime time, Action callback) => Enqueue(new(time.ToUniversalTime(), callback));

    /// <summary>
    /// Runs the callback repeatedly. The interval is in seconds, and delays of one call don't shift the next one.
    /// </summary>
    public static ITimerInfo Repeat(double delay, Action callback) => Enqueue(new NRepeatTimerInfo(delay, callback));

    public static void TerminateAndClear(ref ITimerInfo? info, bool executeCallback = false)
    {
        info?.Terminate(executeCallback);
        info = null;
    }

    private static NTimerInfo Enqueue(NTimerInfo info)
    {
        lock (TimeQueue)
            TimeQueue.Add(info);
        return info;
    }

    private static void Update()
    {
        ListToExecuteInCurrentUpdate.Clear();
        ListToStartAgain.Clear();
        TakeDueTimers();
        for (var i = 0; i < ListToExecuteInCurrentUpdate.Count; i++)
            Run(ListToExecuteInCurrentUpdate[i]);
        QueueAgain();
    }

    private static void TakeDueTimers()
    {
        lock (TimeQueue)
        {
            if (TimeQueue.Count == 0)
                return;
            var now = NTime.UtcNow;
            var due = 0;
            while (due < TimeQueue.Count && TimeQueue[due].TimeToExecuteAt <= now)
                ListToExecuteInCurrentUpdate.Add(TimeQueue[due++]);
            if (due > 0)
                TimeQueue.RemoveRange(0, due);
        }
    }

    private static void Run(NTimerInfo info)
    {
        if (!info.IsAlive)
            return;
        try
        {
            info.Callback?.Invoke();
        }
        catch (Exception e)
        {
            NLog.FatalError("Exception thrown while executing NTimer callback.", e);
        }
        if (!info.IsAlive)
            return;
        if (info is NRepeatTimerInfo repeating)
        {
            ListToStartAgain.Add(info);
            repeating.RecalculateNextExecutionTime();
        }
        else
        {
            info.IsAlive = false;
        }
    }

    /// <summary>Removes all timers at the end of the program, because it may be started again in the same process.</summary>
    private static void Forget()
    {
        lock (TimeQueue)
        {
            for (var i = 0; i < TimeQueue.Count; i++)
                TimeQueue[i].IsAlive = false;
            TimeQueue.Clear();
        }
    }

    private static void QueueAgain()
    {
        if (ListToStartAgain.Count == 0)
            return;
        lock (TimeQueue)
        {
            for (var i = 0; i < ListToStartAgain.Count; i++)
            {
                if (ListToStartAgain[i].IsAlive)
                    TimeQueue.Add(ListToStartAgain[i]);
            }
        }
    }

    private class NTimerInfo : ITimerInfo
    {
        public DateTime TimeToExecuteAt;
        public volatile Action? Callback;
        private volatile bool isAlive = true;

        public NTimerInfo(DateTime time, Action callback)
        {
            ArgumentNullException.ThrowIfNull(callback);
            TimeToExecuteAt = time;
            Callback = callback;
        }

        public virtual bool IsAlive
        {
            get => isAlive;
            set => isAlive = value;
        }

        public virtual void Terminate(bool executeCallback)
        {
            Action? callback;
            lock (TimeQueue)
            {
                isAlive = false;
                TimeQueue.Remove(this);
                callback = Callback;
                Callback = null;
            }
            if (executeCallback)
                callback?.Invoke();
        }
    }

    private class NRepeatTimerInfo(double duration, Action callback)
        : NTimerInfo(NTime.UtcNow.AddSeconds(duration), callback)
    {
        public virtual void RecalculateNextExecutionTime() => TimeToExecuteAt = TimeToExecuteAt.AddSeconds(duration);
    }
}
