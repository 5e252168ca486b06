namespace Gloamcraft.Framework;

/// <summary>The trail beside it is as wide as its object is large at the start.</summary>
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
