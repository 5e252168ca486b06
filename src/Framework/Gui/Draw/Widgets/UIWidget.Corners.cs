namespace Gloamcraft.Framework;

/// <summary>The corners of the widget's rectangle.</summary>
public abstract partial class UIWidget
{
    private static readonly Vector3[] MCorners = new Vector3[4];

    /// <summary>A fraction of the rectangle, measured from its bottom left corner.</summary>
    public virtual Vector2 pivotOffset => VelkMath.GetPivotOffset(mPivot);

    /// <summary>
    /// The corners clockwise from the bottom left. All widgets share this array, so its content must be copied before the
    /// property of another widget is read.
    /// </summary>
    public virtual Vector3[] localCorners
    {
        get
        {
            var offset = pivotOffset;
            var left = -offset.x * mWidth;
            var bottom = -offset.y * mHeight;
            MCorners[0] = new Vector3(left, bottom);
            MCorners[1] = new Vector3(left, bottom + mHeight);
            MCorners[2] = new Vector3(left + mWidth, bottom + mHeight);
            MCorners[3] = new Vector3(left + mWidth, bottom);
            return MCorners;
        }
    }

    /// <inheritdoc cref="localCorners"/>
    public virtual Vector3[] worldCorners
    {
        get
        {
            var corners = localCorners;
            var matrix = Transform.LocalToWorld;
            for (var i = 0; i < corners.Length; i++)
                corners[i] = matrix.Point(corners[i]);
            return corners;
        }
    }

    public virtual Vector2 localSize
    {
        get
        {
            var corners = localCorners;
            return corners[2] - corners[0];
        }
    }

    public Bounds CalculateBounds() => CalculateBounds(null);

    /// <summary>
    /// Returns the bounds in the coordinates of the given parent, or in those of the widget when there is none.
    /// </summary>
    public Bounds CalculateBounds(Transform? relativeParent)
    {
        var corners = relativeParent.Alive() ? worldCorners : localCorners;
        var matrix = relativeParent.Alive() ? relativeParent.WorldToLocal : Matrix4x4.Identity;
        var bounds = new Bounds(matrix.Point(corners[0]), Vector3.Zero);
        for (var i = 1; i < corners.Length; i++)
            bounds.Encapsulate(matrix.Point(corners[i]));
        return bounds;
    }
}
