namespace Gloamcraft.Client;

/// <summary>
/// A component that owns what it starts: when it is destroyed its subscriptions are removed, its tweens stopped and its
/// timers ended, in that order, so that no callback of a destroyed component runs later.
/// </summary>
public abstract partial class SceneBehaviourProxy : Component
{
    private SafeSubscriber? safeSubscriber;
    private List<NAnimation>? animations;
    private List<ITimerInfo>? timers;

    /// <summary>Whether destruction stops the tweens without their end callbacks.</summary>
    protected virtual bool SkipAllAnimationsCallbackOnDestroy => true;

    public SceneObject? ParentSceneObject => Transform.Parent?.SceneObject;

    public SceneObject TrueSceneObject => SceneObject;

    protected override void EngineDestroy()
    {
        UnsubscribeAll();
        StopAllAnimations(SkipAllAnimationsCallbackOnDestroy);
        StopAllTimers();
    }

    public void SafeSubscribe(IEventDispatcher eventDispatcher, EventType type, GenericEventListener handler) =>
        Subscriber.SafeSubscribe(eventDispatcher, type, handler);

    public void SafeSubscribe(IEventDispatcher eventDispatcher, EventType type, Action handler) =>
        Subscriber.SafeSubscribe(eventDispatcher, type, handler);

    public void SafeSubscribe(INDelegate nDelegate, Action handler) => Subscriber.SafeSubscribe(nDelegate, handler);

    public void SafeSubscribe<T>(INDelegate<T> nDelegate, Action<T> handler) => Subscriber.SafeSubscribe(nDelegate, handler);

    public void SafeSubscribe(INOrderedDelegate nDelegate, int order, Action handler) =>
        Subscriber.SafeSubscribe(nDelegate, order, handler);

    public void SafeSubscribe<T>(INOrderedDelegate<T> nDelegate, int order, Action<T> handler) =>
        Subscriber.SafeSubscribe(nDelegate, order, handler);

    public void UnsubscribeAll()
    {
        if (safeSubscriber is not { } subscriber)
            return;
        subscriber.UnsubscribeAll();
        SafeSubscriber.Pool.Release(subscriber);
        safeSubscriber = null;
    }

    private SafeSubscriber Subscriber => safeSubscriber ??= SafeSubscriber.Pool.Fetch();
}
