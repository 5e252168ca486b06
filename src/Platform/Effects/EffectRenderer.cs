namespace Gloamcraft.Platform;

/// <summary>
/// Draws something that moves by itself, with the time of the game. It lives in the world: what is under way stays where it
/// is when the object moves.
/// </summary>
public abstract class EffectRenderer : Renderer, IAnimated
{
    private protected Mesh Drawn { get; } = new() { Dynamic = true };

    public override Bounds Bounds => Drawn.Bounds;

    internal override Matrix4x4 ObjectToWorld => Matrix4x4.Identity;

    void IAnimated.Animate(float seconds) => Animate(seconds);

    /// <summary>Nothing is left of what was drawn so far.</summary>
    public abstract void Clear();

    private protected abstract void Animate(float seconds);

    protected internal override void EngineEnable()
    {
        base.EngineEnable();
        AnimationPart.Add(this);
    }

    protected internal override void EngineDisable()
    {
        base.EngineDisable();
        AnimationPart.Remove(this);
        Clear();
    }

    protected internal override void EngineDestroy()
    {
        base.EngineDestroy();
        DestroyNow(Drawn);
    }
}
