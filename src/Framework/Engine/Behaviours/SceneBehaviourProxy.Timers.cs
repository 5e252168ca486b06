/*
 * Ties timers to the life of the component. Started timers are kept in a list by Track, so that
 * StopAllTimers can end them, and after the destruction callers get an inert timer instead of
 * null.
 */
namespace Gloamcraft.Framework;

public abstract partial class SceneBehaviourProxy
{
    private List<ITimerInfo>? timers;

    public ITimerInfo InvokeAfterSeconds(double seconds, Action action) =>
        released ? DeadTimer.Instance : Track(NTimer.Start(seconds, action));

    public ITimerInfo Repeat(double seconds, Action action) =>
        released ? DeadTimer.Instance : Track(NTimer.Repeat(seconds, action));

    public void StopAllTimers()
    {
        if (timers is not { } started)
            return;
        // The list is detached first, so a timer that is started during the loop goes into a new
        // list and doesn't disturb the enumeration.
        timers = null;
        foreach (var timer in started)
            timer.Terminate();
    }

    private ITimerInfo Track(ITimerInfo timer)
    {
        timers ??= [];
        timers.RemoveAll(static known => !known.IsAlive);
        timers.Add(timer);
        return timer;
    }

    /// <summary>Returned in place of the timers of a destroyed component.</summary>
    private sealed class DeadTimer : ITimerInfo
    {
        public static readonly DeadTimer Instance = new();

        public bool IsAlive => false;

        public void Terminate(bool executeCallback)
        {
        }
    }
}
