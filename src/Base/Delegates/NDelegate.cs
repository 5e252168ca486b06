namespace Gloamcraft.Base;

public interface INDelegate
{
    void Subscribe(Action? handler);
    void Unsubscribe(Action? handler);
}

public interface INDelegate<T>
{
    void Subscribe(Action<T>? handler);
    void Unsubscribe(Action<T>? handler);
}

/// <summary>
/// A multicast delegate without an argument. Handlers are added with <c>field += handler</c>, which creates the object for the
/// first handler. The field can therefore be null, and is called with
/// <see cref="NDelegateExtensions.DispatchIfNotNull(NDelegate)"/>.
/// </summary>
public class NDelegate : NDelegateBase, INDelegate
{
    public static NDelegate operator +(NDelegate? self, Action? handler)
    {
        self ??= new NDelegate();
        self.Subscribe(handler);
        return self;
    }

    public static NDelegate? operator -(NDelegate? self, Action? handler)
    {
        self?.Unsubscribe(handler);
        return self;
    }

    public virtual void Subscribe(Action? handler) => SubscribeHandler(handler);

    public virtual void Unsubscribe(Action? handler) => UnsubscribeHandler(handler);

    public void Dispatch() => DispatchWith(default(Invoker));

    private readonly struct Invoker : IInvoker
    {
        public void Invoke(Delegate handler) => ((Action)handler)();
    }
}

/// <summary>A multicast delegate with one argument.</summary>
public class NDelegate<T> : NDelegateBase, INDelegate<T>
{
    public static NDelegate<T> operator +(NDelegate<T>? self, Action<T>? handler)
    {
        self ??= new NDelegate<T>();
        self.Subscribe(handler);
        return self;
    }

    public static NDelegate<T>? operator -(NDelegate<T>? self, Action<T>? handler)
    {
        self?.Unsubscribe(handler);
        return self;
    }

    public virtual void Subscribe(Action<T>? handler) => SubscribeHandler(handler);

    public virtual void Unsubscribe(Action<T>? handler) => UnsubscribeHandler(handler);

    public void Dispatch(T parameter) => DispatchWith(new Invoker(parameter));

    private readonly struct Invoker(T parameter) : IInvoker
    {
        public void Invoke(Delegate handler) => ((Action<T>)handler)(parameter);
    }
}
