using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Lets a routine wait until all registered operations have finished.</summary>
public class RoutineSemaphore(int initialCount = 0) : WaitCondition
{
    private int counter = initialCount;

    public override bool keepWaiting => counter > 0;

    /// <summary>Registers one more operation.</summary>
    public RoutineSemaphore Wait() => WaitFor(1);

    public RoutineSemaphore WaitFor(int count)
    {
        counter += count;
        return this;
    }

    public void Notify() => counter--;
}

public static class RoutineSemaphoreExtensions
{
    public static void NotifyIfNotNull(this RoutineSemaphore? semaphore) => semaphore?.Notify();
}

/// <summary>
/// Starts fades and animations of one component. Each method returns a routine that waits for all operations of the semaphore. An
/// operation that is refused, or whose component is destroyed, never finishes.
/// </summary>
public class AnimationSemaphore(NComponent component, int initialCount = 0) : RoutineSemaphore(initialCount)
{
    public NComponent Component { get; } = component;

    public IEnumerator FadeIn(float duration, float delay = 0f, Action? callback = null) =>
        Run(done => FadeAnimator.FadeIn(Component, duration, delay, done), callback);

    public IEnumerator FadeOut(float duration, float delay = 0f, Action? callback = null) =>
        Run(done => FadeAnimator.FadeOut(Component, duration, delay, done), callback);

    public IEnumerator AddAnimation01(
        Action<float> action, Func<float, float> easingFunction, float iterationDuration, float delay = 0f, float duration = 0f,
        AnimationType animationType = AnimationType.Once, Action? callback = null) =>
        Run(done =>
            Component.AddAnimation01(action, easingFunction, iterationDuration, delay, duration, animationType, done), callback);

    private IEnumerator Run(Action<Action> start, Action? callback)
    {
        Wait();
        start(() =>
        {
            Notify();
            callback.CallIfNotNull();
        });
        yield return this;
    }
}
