namespace Gloamcraft.Platform;

/// <summary>
/// Place, rotation, scale and the tree. Left-handed, y up, angles in degrees. Every scene object has exactly one; it counts
/// as a component in searches.
/// </summary>
public sealed partial class Transform : Component
{
    [Shell] public Vector3 LocalPosition { get; set; }
    [Shell] public Quaternion LocalRotation { get; set; }
    [Shell] public Vector3 LocalScale { get; set; }
    /// <summary>Local rotation as angles around x, y and z in degrees.</summary>
    [Shell] public Vector3 LocalAngles { get; set; }

    [Shell] public Vector3 Position { get; set; }
    [Shell] public Quaternion Rotation { get; set; }
    [Shell] public Vector3 Angles { get; set; }
    /// <summary>World scale along the object's own axes; exact without skew.</summary>
    [Shell] public Vector3 Scale => default;

    [Shell] public Matrix4x4 LocalToWorld => default;
    [Shell] public Matrix4x4 WorldToLocal => default;

    /// <summary>Changes whenever the object's placement in the world does.</summary>
    [Shell] public int Version => 0;

    /// <summary>World axes; setting one turns the object. A zero vector changes nothing.</summary>
    [Shell] public Vector3 Right { get; set; }
    [Shell] public Vector3 Up { get; set; }
    [Shell] public Vector3 Forward { get; set; }

    /// <summary>Setting keeps the placement in the world.</summary>
    [Shell] public Transform? Parent { get; set; }
    [Shell] public void SetParent(Transform? parent, bool keepWorldPlacement = true) { }

    [Shell] public Transform Root => this;
    [Shell] public int ChildCount => 0;
    [Shell] public Transform GetChild(int index) => throw new ArgumentOutOfRangeException(nameof(index));

    /// <summary>Place among the children of the parent, or among the roots of the scene.</summary>
    [Shell] public int SiblingIndex { get; set; }
    public void SetAsFirstSibling() => SiblingIndex = 0;
    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>A child by name, or a descendant by a path like "Panel/Title"; inactive ones too.</summary>
    [Shell] public Transform? Find(string path) => null;

    /// <summary>True also for the object itself.</summary>
    [Shell] public bool IsChildOf(Transform parent) => false;

    [Shell] public Vector3 TransformPoint(Vector3 local) => local;
    /// <summary>Rotated only: keeps its length.</summary>
    [Shell] public Vector3 TransformDirection(Vector3 local) => local;
    /// <summary>Rotated and scaled.</summary>
    [Shell] public Vector3 TransformVector(Vector3 local) => local;
    [Shell] public Vector3 InverseTransformPoint(Vector3 world) => world;
    [Shell] public Vector3 InverseTransformDirection(Vector3 world) => world;
    [Shell] public Vector3 InverseTransformVector(Vector3 world) => world;

    /// <summary>Moves along the object's own axes, or the world's.</summary>
    [Shell] public void Translate(Vector3 by, bool inWorld = false) { }
    /// <summary>Turns by angles around the object's own axes, or the world's.</summary>
    [Shell] public void Rotate(Vector3 angles, bool inWorld = false) { }
    [Shell] public void RotateAround(Vector3 point, Vector3 axis, float angle) { }
    [Shell] public void LookAt(Vector3 point) { }
    [Shell] public void LookAt(Vector3 point, Vector3 up) { }
}
