namespace Gloamcraft.Platform;

/// <summary>The position and axes of a camera, for objects that face it.</summary>
internal readonly record struct Viewpoint(Vector3 Position, Vector3 Right, Vector3 Up, Vector3 Forward, bool IsOrthographic)
{
    /// <summary>Returns the direction from a position to the camera.</summary>
    public Vector3 From(Vector3 place) => IsOrthographic ? -Forward : (Position - place).Normalized;

    /// <summary>Moves a position towards the camera. It stays at the same place on the screen.</summary>
    public Vector3 Nearer(Vector3 place, float distance) => distance == 0 ? place : place + From(place) * distance;
}
