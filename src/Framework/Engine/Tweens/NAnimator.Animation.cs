/*
 * Moves one animation's progress between 0 and 1 and hands the eased value to a setter.
 * AddAnimation creates the object, lets it skip elapsed time and puts it in the shared list; from
 * its start time on, Update calls Animate. Animate picks the step for the animation type, and its
 * result tells Update whether to keep the animation, remove it, or run the callback and then
 * remove it. Stop and Finish only set state that Animate reads.
 */
namespace Gloamcraft.Framework;

public static partial class NAnimator
{
    private enum StopState
    {
        DontStop = 0,
        StopAndExecuteCallback = 1,
        StopAndSkipCallback = 2,
    }

    private sealed class NAnimationImpl(
        Action<float> setter, Func<float, float> easingFunction, float startValue, float endValue, float iterationDuration,
        float duration, float startTime, AnimationType type, Action? callback, Action? onStart) : NAnimation
    {
        public readonly float startTime = startTime;
        public bool existsInNAnimatorsList;

        private readonly float endTime = startTime + duration;
        /// <summary>
        /// A duration of 0 makes endTime equal startTime, so Animate must ignore endTime in that
        /// case.
        /// </summary>
        private readonly bool indefinite = duration == 0f;
        /// <summary>
        /// An iteration of 0.5 seconds gives 2 per second. The sign is the direction, which
        /// StepPingPong flips at both ends.
        /// </summary>
        private float progressPerSecond = 1f / iterationDuration;
        private float currentProgress;
        private StopState stopState;
        private bool finish;
        private bool started;

        public bool IsPlaying => existsInNAnimatorsList && stopState == StopState.DontStop;

        public bool IterationFinished { get; private set; }

        public void Stop(bool skipCallback) =>
            stopState = skipCallback ? StopState.StopAndSkipCallback : StopState.StopAndExecuteCallback;

        public void Finish() => finish = true;

        /// <summary>Skips the time that has passed since the start, if the animation should have begun earlier.</summary>
        public void SkipThePast(float now)
        {
            if (now - startTime > 0.0001f)
                SetProgress((now - startTime) / (endTime - startTime));
        }

        public void RunCallback()
        {
            try
            {
                callback?.Invoke();
            }
            catch (Exception e)
            {
                Report("callback", e);
            }
        }

        public StopState Animate(float now, float delta)
        {
            // A Stop made between steps takes effect here, before the setter could run again.
            if (stopState != StopState.DontStop)
                return stopState;
            var next = currentProgress + progressPerSecond * delta;
            if (now > endTime && !indefinite && type != AnimationType.Once)
                return EndAt(next);
            IterationFinished = type == AnimationType.PingPong ? next <= 0f : next >= 1f;
            var ended = type switch
            {
                AnimationType.Once => StepOnce(next),
                AnimationType.Loop => StepLoop(next),
                AnimationType.PingPong => StepPingPong(next),
                _ => RefuseType(),
            };
            if (ended)
                return StopState.StopAndExecuteCallback;
            // The setter may have called Stop or thrown during this step.
            if (stopState != StopState.DontStop)
                return stopState;
            // Catches a loop that lands exactly on 1, where StepLoop reports no end.
            return finish && IterationFinished ? StopState.StopAndExecuteCallback : StopState.DontStop;
        }

        private static float Fraction(float value) => value - MathF.Truncate(value);

        /// <summary>
        /// Compares more precisely than the framework's usual comparison, because a long animation moves by very small steps.
        /// </summary>
        private static bool IsSame(float a, float b) =>
            MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8f);

        /// <summary>
        /// Clamps instead of wrapping, so a loop that reaches 1.25 ends on 1, not on 0.25.
        /// </summary>
        private StopState EndAt(float progress)
        {
            SetProgress(progress);
            return StopState.StopAndExecuteCallback;
        }

        private bool StepOnce(float next)
        {
            SetProgress(next);
            return next > 1f;
        }

        /// <summary>
        /// Wraps 1.25 to 0.25; after Finish the setter gets 1 instead and the loop ends.
        /// </summary>
        private bool StepLoop(float next)
        {
            var ends = next > 1f && finish;
            SetProgress(next <= 1f ? next : ends ? 1f : Fraction(next));
            return ends;
        }

        private bool StepPingPong(float next)
        {
            if (next is >= 0f and <= 1f)
            {
                SetProgress(next);
                return false;
            }
            // The overshoot is reflected: 1.25 becomes 0.75, and -0.25 becomes 0.25. Finish takes
            // effect only at the lower end.
            progressPerSecond = -progressPerSecond;
            var ends = next < 0f && finish;
            SetProgress(next > 1f ? 1f - Fraction(next) : ends ? 0f : Fraction(-next));
            return ends;
        }

        private bool RefuseType()
        {
            EngineLog.Warning("Unsupported Animation Style:" + type);
            return true;
        }

        private void SetProgress(float progress)
        {
            progress = Math.Clamp(progress, 0f, 1f);
            // An unchanged value skips the setter and also onStart, as currentProgress begins at
            // 0.
            if (IsSame(progress, currentProgress))
                return;
            currentProgress = progress;
            Begin();
            try
            {
                setter(startValue + easingFunction(progress) * (endValue - startValue));
            }
            catch (Exception e)
            {
                // A setter that throws ends the animation, yet the end callback still runs.
                stopState = StopState.StopAndExecuteCallback;
                Report("setter", e);
            }
        }

        private void Begin()
        {
            if (started)
                return;
            // Set before the call, so an onStart that throws isn't run again.
            started = true;
            try
            {
                onStart?.Invoke();
            }
            catch (Exception e)
            {
                Report("onStart", e);
            }
        }
    }
}
