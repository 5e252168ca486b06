namespace Gloamcraft.Base;

/// <summary>The base of the player-state models: a singleton dispatcher whose subscriptions a new login drops.</summary>
public abstract class BaseModel<T> : GenericSingletonEventDispatcher<T>
    where T : class
{
    public virtual void Clear() => ClearEventDispatcher();
}
