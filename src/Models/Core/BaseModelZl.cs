namespace Gloamcraft.Models;

public abstract class BaseModelZl<T> : BaseModel<T>
    where T : class
{
    /// <summary>Where a model subscribes to server pushes before any login.</summary>
    public virtual void SubscribeAll()
    {
    }
}
