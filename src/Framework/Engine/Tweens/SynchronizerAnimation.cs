/*
 * Runs one main animation through NAnimator and hands each value it produces to MainSetter, which
 * walks a linked list of entries, one per setter. AddAnimation records an entry and starts the
 * main animation if none is playing; a setter added later joins the current run. Stop and Finish
 * on an entry only leave a mark that a later MainSetter pass acts on, so removal and callback come
 * through Leave and not at once. MainCallback, given to the main animation as its callback,
 * removes the entries that are left. The list and the map hold the same entries and have to change
 * together.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Drives several setters by one animation, so that all show the same value in each frame. The first setter starts the animation.
/// Each can be removed separately, and removing the last one stops it.
/// </summary>
public class SynchronizerAnimation<T>(
    Func<float, float> easingFunction, T startValue, T endValue, float iterationDuration, float duration = 0f,
    float timeToStart = 0f, AnimationType type = AnimationType.Loop) : NAnimation
    where T : notnull
{
    private readonly LinkedList<MinionAnimation> minionAnimationsList = new();
    /// <summary>
    /// Finds an entry by its setter. Delegates compare by target and method, so two delegates made
    /// from the same method of the same object count as one setter.
    /// </summary>
    private readonly Dictionary<Action<T>, MinionAnimation> minionAnimationsMap = [];
    private NAnimation? mainAnimation;
    /// <summary>
    /// Suppresses the callbacks of all entries while the whole animation is being stopped. An
    /// entry's own State does this for a single one.
    /// </summary>
    private bool globallySkipCallback;

    private enum StopState
    {
        DontStop = 0,
        StopAndExecuteCallback = 1,
        StopAndSkipCallback = 2,
    }

    public bool IsPlaying => mainAnimation is { IsPlaying: true };

    public bool IterationFinished => mainAnimation is { IterationFinished: true };

    /// <summary>If the setter was already added, it keeps its first callback.</summary>
    public NAnimation AddAnimation(Action<T> setter, Action? callback = null)
    {
        if (!minionAnimationsMap.TryGetValue(setter, out var minion))
        {
            minion = new MinionAnimation(this, setter, callback);
            minionAnimationsList.AddLast(minion);
            minionAnimationsMap[setter] = minion;
        }
        if (!IsPlaying)
        {
            // Clears what an earlier Stop(true) left behind; otherwise the callbacks of the new
            // run would be skipped too. The entry is already in the list here, so the main
            // animation finds it from its first value on.
            globallySkipCallback = false;
            mainAnimation = StartMain();
        }
        return minion;
    }

    public void Stop(bool skipCallback)
    {
        if (mainAnimation == null)
            return;
        globallySkipCallback = skipCallback;
        // Passes false even when callbacks are to be skipped, because MainCallback is needed to
        // remove the entries. The flag set above keeps their callbacks from running.
        mainAnimation.Stop(false);
    }

    public void Finish() => mainAnimation?.Finish();

    /// <summary>
    /// Chooses the NAnimator overload by the runtime type of both values. The type is checked only
    /// when the main animation starts, so a T such as double is accepted by the constructor and
    /// throws at the first AddAnimation.
    /// </summary>
    private NAnimation? StartMain() => (startValue, endValue) switch
    {
        (float from, float to) => NAnimator.AddAnimation(
            CastSetter<float>(), easingFunction, from, to, iterationDuration, duration, timeToStart, type, MainCallback),
        (int from, int to) => NAnimator.AddAnimationInt(
            CastSetter<int>(), easingFunction, from, to, iterationDuration, duration, timeToStart, type, MainCallback),
        (Vector3 from, Vector3 to) => NAnimator.AddAnimation(
            CastSetter<Vector3>(), easingFunction, from, to, iterationDuration, duration, timeToStart, type, MainCallback),
        (Color from, Color to) => NAnimator.AddAnimation(
            CastSetter<Color>(), easingFunction, from, to, iterationDuration, duration, timeToStart, type, MainCallback),
        _ => throw new InvalidOperationException(
            "SynchronizerAnimation used with unsupported animation parameter type: " + startValue.GetType().Name),
    };

    /// <summary>T and TValue are the same type here, so the setter can be cast instead of wrapped.</summary>
    private Action<TValue> CastSetter<TValue>() => (Action<TValue>)(object)(Action<T>)MainSetter;

    private void MainSetter(T value)
    {
        for (var node = minionAnimationsList.First; node != null;)
        {
            // Read before Leave, since removing a node from a LinkedList clears its Next.
            var next = node.Next;
            var minion = node.Value;
            // An entry asked to finish waits for the end of an iteration, then gets the exact
            // final value instead of the current one: startValue for PingPong, which ends where it
            // began, otherwise endValue. The new State makes it leave in this same pass.
            if (minion.State == StopState.DontStop && minion.IsFinishing && IterationFinished)
            {
                minion.State = StopState.StopAndExecuteCallback;
                minion.Set(type == AnimationType.PingPong ? startValue : endValue);
            }
            if (minion.State == StopState.DontStop)
                minion.Set(value);
            else
                Leave(node);
            node = next;
        }
    }

    private void MainCallback()
    {
        for (var node = minionAnimationsList.First; node != null;)
        {
            var next = node.Next;
            Leave(node);
            node = next;
        }
    }

    private void Leave(LinkedListNode<MinionAnimation> node)
    {
        var minion = node.Value;
        // Removing the map entry decides whether the node is still in the list, so the node is
        // taken out only once.
        if (minionAnimationsMap.Remove(minion.Setter))
        {
            minionAnimationsList.Remove(node);
            minion.Owner = null;
            // With no setter left, the main animation has nothing to drive and is stopped.
            if (minionAnimationsList.Count == 0 && IsPlaying)
                mainAnimation!.Stop(false);
        }
        if (!globallySkipCallback && minion.State != StopState.StopAndSkipCallback)
            minion.RunCallback();
    }

    private sealed class MinionAnimation(SynchronizerAnimation<T> owner, Action<T> setter, Action? callback) : NAnimation
    {
        public readonly Action<T> Setter = setter;
        /// <summary>
        /// Set to null when the entry leaves, after which IsPlaying and IterationFinished are false
        /// for anyone who still holds it.
        /// </summary>
        public SynchronizerAnimation<T>? Owner = owner;
        public StopState State;

        public bool IsFinishing { get; private set; }

        public bool IsPlaying =>
            Owner is { IsPlaying: true } && Owner.minionAnimationsMap.ContainsKey(Setter) && State == StopState.DontStop;

        public bool IterationFinished => Owner is { IterationFinished: true };

        /// <summary>
        /// The entry stays in the list until the next MainSetter pass or MainCallback, but
        /// IsPlaying is false from now on.
        /// </summary>
        public void Stop(bool skipCallback) =>
            State = skipCallback ? StopState.StopAndSkipCallback : StopState.StopAndExecuteCallback;

        public void Finish() => IsFinishing = true;

        public void Set(T value)
        {
            try
            {
                Setter(value);
            }
            catch (Exception e)
            {
                // A setter that throws is marked as stopped, so it is dropped in a later pass and
                // its callback still runs. The other setters go on.
                State = StopState.StopAndExecuteCallback;
                NAnimator.Report("setter", e);
            }
        }

        public void RunCallback()
        {
            try
            {
                callback?.Invoke();
            }
            catch (Exception e)
            {
                NAnimator.Report("callback", e);
            }
        }
    }
}
