namespace Gloamcraft.Framework;

/// <summary>
/// A component that is placed in a scene and serves as the instance of its class while it exists. Later copies don't replace it.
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
