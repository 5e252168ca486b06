namespace Gloamcraft.Framework;

/// <summary>
/// A component that owns what it starts. When it is destroyed, its subscriptions are removed, its animations stopped and its
/// timers ended, in this order, so that no callback runs after the destruction. Requests that arrive later do nothing.
/// </summary>
public abstract partial class SceneBehaviourProxy : Component
{
    private SafeSubscriber? safeSubscriber;
    private bool released;

    /// <summary>Whether animations that are stopped by the destruction skip their end callbacks.</summary>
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
        ForgetScreenFits();
        StopAllAnimations(SkipAllAnimationsCallbackOnDestroy);
        StopAllTimers();
        released = true;
    }
}
