namespace Gloamcraft.Platform;

/// <summary>Where a camera looks from, for what turns towards it.</summary>
internal readonly record struct Viewpoint(Vector3 Position, Vector3 Right, Vector3 Up, Vector3 Forward, bool IsOrthographic)
{
    /// <summary>The direction from a place to the eye.</summary>
    public Vector3 From(Vector3 place) => IsOrthographic ? -Forward : (Position - place).Normalized;

    /// <summary>A place that is seen in the same spot, but nearer.</summary>
    public Vector3 Nearer(Vector3 place, float distance) => distance == 0 ? place : place + From(place) * distance;
}
