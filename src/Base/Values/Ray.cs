/*
 * Pairs an origin with a unit direction, so the distance given to At is a length along that
 * direction.
 */
namespace Gloamcraft.Base;

/// <summary>The direction is normalised.</summary>
public readonly struct Ray(Vector3 origin, Vector3 direction)
{
    public readonly Vector3 Origin = origin;
    /// <summary>
    /// A direction of length 0.00001 or less becomes zero, and At then returns the origin for
    /// finite distances.
    /// </summary>
    public readonly Vector3 Direction = direction.Normalized;

    public Vector3 At(float distance) => Origin + Direction * distance;

    public override string ToString() => $"{Origin}, {Direction}";
}
