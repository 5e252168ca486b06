namespace Gloamcraft.Framework;

/// <summary>Where a widget's rectangle lies.</summary>
public abstract partial class UIWidget
{
    private static readonly Vector3[] MCorners = new Vector3[4];

    /// <summary>As a fraction of the rectangle from its left and its bottom.</summary>
    public virtual Vector2 pivotOffset => VelkMath.GetPivotOffset(mPivot);

    /// <summary>
    /// From the bottom left, clockwise. The array is shared by all widgets: copy the corners before asking another one.
    /// </summary>
    public virtual Vector3[] localCorners
    {
        get
        {
            var offset = pivotOffset;
            var (left, bottom) = (-offset.x * mWidth, -offset.y * mHeight);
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
            var (corners, matrix) = (localCorners, Transform.LocalToWorld);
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

    /// <summary>In the parent's space, or without one in the widget's own.</summary>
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
