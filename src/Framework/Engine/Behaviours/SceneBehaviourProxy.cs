namespace Gloamcraft.Framework;

/// <summary>
/// A component that owns what it starts: when it is destroyed its subscriptions are removed, its tweens stopped and its
/// timers ended, in that order, so that no callback of a destroyed component runs later. What a late answer still asks of it
/// then comes to nothing.
/// </summary>
public abstract partial class SceneBehaviourProxy : Component
{
    private SafeSubscriber? safeSubscriber;
    private bool released;

    /// <summary>Whether destruction stops the tweens without their end callbacks.</summary>
    protected virtual bool SkipAllAnimationsCallbackOnDestroy => true;

    public SceneObject? ParentSceneObject => Transform.Parent?.SceneObject;

    public SceneObject TrueSceneObject => SceneObject;

    private SafeSubscriber Subscriber => safeSubscriber ??= SafeSubscriber.Pool.Fetch();

    public void SafeSubscribe(IEventDispatcher eventDispatcher, EventType type, GenericEventListener handler)
    {
        if (!released)
            Subscriber.SafeSubscribe(eventDispatcher, type, handler);
    }

    public void SafeSubscribe(IEventDispatcher eventDispatcher, EventType type, Action handler)
    {
        if (!released)
            Subscriber.SafeSubscribe(eventDispatcher, type, handler);
    }

    public void SafeSubscribe(INDelegate nDelegate, Action handler)
    {
        if (!released)
            Subscriber.SafeSubscribe(nDelegate, handler);
    }

    public void SafeSubscribe<T>(INDelegate<T> nDelegate, Action<T> handler)
    {
        if (!released)
            Subscriber.SafeSubscribe(nDelegate, handler);
    }

    public void SafeSubscribe(INOrderedDelegate nDelegate, int order, Action handler)
    {
        if (!released)
            Subscriber.SafeSubscribe(nDelegate, order, handler);
    }

    public void SafeSubscribe<T>(INOrderedDelegate<T> nDelegate, int order, Action<T> handler)
    {
        if (!released)
            Subscriber.SafeSubscribe(nDelegate, order, handler);
    }

    public void UnsubscribeAll()
    {
        if (safeSubscriber is not { } subscriber)
            return;
        safeSubscriber = null;
        subscriber.UnsubscribeAll();
        SafeSubscriber.Pool.Release(subscriber);
    }

    protected override void EngineDestroy()
    {
        UnsubscribeAll();
        StopAllAnimations(SkipAllAnimationsCallbackOnDestroy);
        StopAllTimers();
        released = true;
    }
}
