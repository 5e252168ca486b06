namespace Gloamcraft.Platform;

/// <summary>
/// The position, rotation and scale of an object, and its parent and children. The coordinate system is left-handed with y
/// pointing up, and angles are in degrees. Each scene object has exactly one transform, which can be found like other components.
/// </summary>
public sealed partial class Transform : Component
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;

    // World values are calculated when they are read. If this one is outdated, so are those of all descendants.
    private bool outdated = true;
    private bool inverseOutdated = true;
    private int version;
    private Matrix4x4 localToWorld;
    private Matrix4x4 worldToLocal;
    private Quaternion rotation;

    public Vector3 LocalPosition
    {
        get
        {
            CheckAlive();
            return localPosition;
        }
        set
        {
            CheckAlive();
            localPosition = value;
            MarkOutdated();
        }
    }

    public Quaternion LocalRotation
    {
        get
        {
            CheckAlive();
            return localRotation;
        }
        set
        {
            CheckAlive();
            localRotation = value;
            MarkOutdated();
        }
    }

    public Vector3 LocalScale
    {
        get
        {
            CheckAlive();
            return localScale;
        }
        set
        {
            CheckAlive();
            localScale = value;
            MarkOutdated();
        }
    }

    /// <summary>The local rotation as angles around x, y and z in degrees.</summary>
    public Vector3 LocalAngles
    {
        get => LocalRotation.Angles;
        set => LocalRotation = Quaternion.FromAngles(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Position;
        set => LocalPosition = parent == null ? value : parent.InverseTransformPoint(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return rotation;
        }
        set => LocalRotation = parent == null ? value : (parent.Rotation.Inverse * value).Normalized;
    }

    public Vector3 Angles
    {
        get => Rotation.Angles;
        set => Rotation = Quaternion.FromAngles(value);
    }

    /// <summary>The scale in the world along the object's own axes. It is only exact when the object isn't skewed.</summary>
    public Vector3 Scale
    {
        get
        {
            Refresh();
            return parent != null && parent.localToWorld.Mirrors ? localToWorld.Scale : ScaleWithin(localToWorld, rotation);
        }
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            Refresh();
            return localToWorld;
        }
    }

    public Matrix4x4 WorldToLocal
    {
        get
        {
            Refresh();
            if (inverseOutdated)
                worldToLocal = localToWorld.Inverse;
            inverseOutdated = false;
            return worldToLocal;
        }
    }

    /// <summary>Changes whenever the object's placement in the world has changed.</summary>
    public int Version
    {
        get
        {
            Refresh();
            return version;
        }
    }

    /// <summary>An axis of the object in the world. Setting it rotates the object, and a zero vector has no effect.</summary>
    public Vector3 Right
    {
        get => Rotation * Vector3.Right;
        set => TurnAxis(Vector3.Right, value);
    }

    public Vector3 Up
    {
        get => Rotation * Vector3.Up;
        set => TurnAxis(Vector3.Up, value);
    }

    public Vector3 Forward
    {
        get => Rotation * Vector3.Forward;
        set
        {
            if (value != Vector3.Zero)
                Rotation = Quaternion.Look(value);
        }
    }

    public Vector3 TransformPoint(Vector3 local) => LocalToWorld.Point(local);

    /// <summary>Converts a vector to world coordinates. It is rotated and scaled but not moved.</summary>
    public Vector3 TransformVector(Vector3 local) => LocalToWorld.Direction(local);

    public Vector3 InverseTransformPoint(Vector3 world) => WorldToLocal.Point(world);
    public Vector3 InverseTransformVector(Vector3 world) => WorldToLocal.Direction(world);

    /// <summary>Rotates by angles around the object's own axes or those of the world.</summary>
    public void Rotate(Vector3 angles, bool inWorld = false)
    {
        var turn = Quaternion.FromAngles(angles);
        if (inWorld)
            Rotation = turn * Rotation;
        else
            LocalRotation *= turn;
    }

    public void LookAt(Vector3 point) => LookAt(point, Vector3.Up);

    public void LookAt(Vector3 point, Vector3 up)
    {
        var direction = point - Position;
        if (direction != Vector3.Zero)
            Rotation = Quaternion.Look(direction, up);
    }

    internal void SetLocal(Vector3 position, Quaternion turn, Vector3 scale)
    {
        localPosition = position;
        localRotation = turn;
        localScale = scale;
        MarkOutdated();
    }

    private void TurnAxis(Vector3 axis, Vector3 direction)
    {
        if (direction != Vector3.Zero)
            Rotation = Quaternion.FromTo(axis, direction);
    }

    private void MarkOutdated()
    {
        if (outdated)
            return;
        outdated = true;
        foreach (var child in children)
            child.MarkOutdated();
    }

    private void Refresh()
    {
        CheckAlive();
        if (!outdated)
            return;
        localToWorld = Matrix4x4.Placement(localPosition, localRotation, localScale);
        rotation = localRotation;
        if (parent != null)
        {
            parent.Refresh();
            localToWorld = parent.localToWorld * localToWorld;
            rotation = parent.rotation * rotation;
        }
        outdated = false;
        inverseOutdated = true;
        version++;
    }

    /// <summary>Returns the signed scale of the matrix along the axes of a rotation.</summary>
    private static Vector3 ScaleWithin(in Matrix4x4 matrix, Quaternion turn)
    {
        var back = turn.Inverse;
        return new Vector3(
            (back * matrix.Direction(Vector3.Right)).x,
            (back * matrix.Direction(Vector3.Up)).y,
            (back * matrix.Direction(Vector3.Forward)).z);
    }
}
