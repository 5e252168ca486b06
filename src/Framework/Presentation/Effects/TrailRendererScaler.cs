namespace Gloamcraft.Framework;

/// <summary>Multiplies the width of the trail by the object's scale at the start.</summary>
public sealed class TrailRendererScaler : Component
{
    protected override void EngineStart()
    {
        var trail = GetComponent<TrailRenderer>()!;
        trail.StartWidth *= Transform.Scale.y;
        trail.EndWidth *= Transform.Scale.y;
        trail.Clear();
    }
}
