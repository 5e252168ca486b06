namespace Gloamcraft.Framework;

/// <summary>
/// A list of mesh data whose length changes from frame to frame. Its buffer is passed on without copying, and clearing the list
/// keeps the buffer.
/// </summary>
public abstract class VaryingList<T> : BetterList<T>
{
    public delegate void ArrayAction(ReadOnlySpan<T> array);

    /// <summary>
    /// Passes the first elements to the action, or to the list's own channel of the mesh if there is no action. It does nothing
    /// when the length is 0 or the list never had an element.
    /// </summary>
    public void ApplyArrayToMesh(int length, Mesh? mesh, ArrayAction? action = null)
    {
        if (length <= 0 || buffer == null)
            return;
        var array = buffer.AsSpan(0, Math.Min(size, length));
        if (action != null)
            action(array);
        else
            DefaultMeshAction(mesh!, array);
    }

    public void TrimBuffer(ArrayAction action) => ApplyArrayToMesh(size, null, action);

    protected virtual void DefaultMeshAction(Mesh mesh, ReadOnlySpan<T> array)
    {
    }
}

public class VaryingIntList : VaryingList<int>
{
    protected override void DefaultMeshAction(Mesh mesh, ReadOnlySpan<int> array) => mesh.SetTriangles(array);
}

public class VaryingVector2List : VaryingList<Vector2>
{
    protected override void DefaultMeshAction(Mesh mesh, ReadOnlySpan<Vector2> array) => mesh.SetTexCoords(0, array);
}

public class VaryingUV2List : VaryingVector2List
{
    protected override void DefaultMeshAction(Mesh mesh, ReadOnlySpan<Vector2> array) => mesh.SetTexCoords(1, array);
}

public class VaryingUV3List : VaryingVector2List
{
    protected override void DefaultMeshAction(Mesh mesh, ReadOnlySpan<Vector2> array) => mesh.SetTexCoords(2, array);
}

public class VaryingVector3List : VaryingList<Vector3>
{
    protected override void DefaultMeshAction(Mesh mesh, ReadOnlySpan<Vector3> array) => mesh.SetPositions(array);
}

public class VaryingVector4List : VaryingList<Vector4>
{
    protected override void DefaultMeshAction(Mesh mesh, ReadOnlySpan<Vector4> array) => mesh.SetTangents(array);
}

public class VaryingColor32List : VaryingList<Color32>
{
    protected override void DefaultMeshAction(Mesh mesh, ReadOnlySpan<Color32> array) => mesh.SetColors(array);
}

public class VaryingColorList : VaryingList<Color>
{
    protected override void DefaultMeshAction(Mesh mesh, ReadOnlySpan<Color> array) => mesh.SetColors(array);
}
