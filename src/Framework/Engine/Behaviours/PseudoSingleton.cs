namespace Gloamcraft.Framework;

/// <summary>
/// A component that a scene holds and that is its class's instance while it exists. A later copy leaves the first in place.
/// </summary>
public abstract class PseudoSingleton<T> : SceneBehaviourProxyEventDispatcher
    where T : PseudoSingleton<T>
{
    private static T? instance;

    public static T? Instance
    {
        get => instance.OrNull();
        protected set => instance = value;
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (!instance.Alive())
            instance = (T)this;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (instance == this)
            instance = null;
    }
}
