namespace Gloamcraft.Models;

public abstract class BaseModelZl<T> : BaseModel<T>
    where T : class
{
    /// <summary>Subscribes to server pushes. This happens before the first login.</summary>
    public virtual void SubscribeAll()
    {
    }
}
