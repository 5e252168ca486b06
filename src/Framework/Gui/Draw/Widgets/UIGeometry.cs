namespace Gloamcraft.Framework;

/// <summary>
/// The vertices of a widget, four per quad. They are stored in the coordinates of the widget and in those of its panel.
/// </summary>
public sealed partial class UIGeometry
{
    public readonly BetterList<Vector3> verts = new();
    public readonly BetterList<Vector2> uvs = new();
    public readonly BetterList<Vector2> uvs2 = new();
    public readonly BetterList<Vector2> uvs3 = new();
    public readonly BetterList<Color32> cols = new();
    private readonly BetterList<Vector3> mRtpVerts = new();
    private Vector3 mRtpNormal;
    private Vector4 mRtpTan;
    private bool normalsGenerated;

    public bool hasVertices => verts.size > 0;

    /// <summary>False when vertices were added after the last transformation.</summary>
    public bool hasTransformed => mRtpVerts.size > 0 && mRtpVerts.size == verts.size;

    public void Clear()
    {
        verts.Clear();
        mRtpVerts.Clear();
        uvs.Clear();
        uvs2.Clear();
        uvs3.Clear();
        cols.Clear();
        normalsGenerated = false;
    }

    public void ApplyTransform(in Matrix4x4 worldToLocal, bool generateNormals, Transform widgetTransform)
    {
        var count = verts.size;
        mRtpVerts.size = 0;
        if (count == 0)
            return;
        mRtpVerts.MakeLargerThan(count);
        mRtpVerts.size = count;
        var matrix = worldToLocal * widgetTransform.LocalToWorld;
        var source = verts.buffer!;
        var target = mRtpVerts.buffer!;
        for (var i = 0; i < count; i++)
            target[i] = matrix.Point(source[i]);
        normalsGenerated = generateNormals;
        if (!generateNormals)
            return;
        Vector4 tangent = matrix.Direction(Vector3.Right).Normalized;
        mRtpTan = new Vector4(tangent.x, tangent.y, tangent.z, -1f);
        mRtpNormal = matrix.Direction(Vector3.Back).Normalized;
    }

    /// <summary>Stores the widget's index in the second texture channel of each vertex.</summary>
    public void WriteIndexToUV2(int index)
    {
        uvs2.Clear();
        uvs2.AddRange(new Vector2(index + 0.5f, 0f), verts.size);
    }
}
