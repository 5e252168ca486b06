namespace Gloamcraft.Base;

/// <summary>
/// The base class of models of the player's state. It is a singleton that raises events, and its subscriptions are removed at
/// each login.
/// </summary>
public abstract class BaseModel<T> : GenericSingletonEventDispatcher<T>
    where T : class
{
    public virtual void Clear() => ClearEventDispatcher();
}
