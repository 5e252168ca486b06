/*
 * Defines the life cycle of a behaviour and a base class with restrictive defaults. Unless
 * overridden, a behaviour handles no entity and never agrees to exit, but it can be interrupted.
 */
namespace Gloamcraft.Battle;

/// <summary>The part of a behaviour that the manager uses.</summary>
public interface IBehaviour<T>
{
    bool CanHandle(T entity);
    void Enter(T entity);
    void Execute(T entity);
    void Exit(T entity);
    bool CanExit(T entity);
    void Reset();
    bool CanBeInterrupted(T entity);
}

public abstract class BaseBehaviour<T> : IBehaviour<T>
{
    /// <summary>
    /// Holds the default value until Enter sets it, so an override of Enter should call the base
    /// method. Exit and Reset here don't clear it.
    /// </summary>
    public T Owner { get; set; }

    public virtual bool CanHandle(T entity) => false;

    public virtual void Enter(T entity)
    {
        ValidateEntity(entity);
        Owner = entity;
    }

    public virtual void Execute(T entity) => ValidateEntity(entity);

    public virtual void Exit(T entity) => ValidateEntity(entity);

    public virtual bool CanExit(T entity)
    {
        ValidateEntity(entity);
        return false;
    }

    public virtual void Reset()
    {
    }

    public virtual bool CanBeInterrupted(T entity) => true;

    protected void ValidateEntity(T entity) => ValidateInput(entity, nameof(entity));

    protected void ValidateInput(object? param, string paramName) => ArgumentNullException.ThrowIfNull(param, paramName);
}
