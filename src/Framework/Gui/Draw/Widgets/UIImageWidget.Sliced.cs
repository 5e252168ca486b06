/*
 * Builds the quads of a bordered sprite from four edges per axis. SlicedFill lets PlaceEdges
 * calculate the edges as fractions, scales them into V, puts the matching texture coordinates into
 * U and mirrors V if needed. HollowFill fills the same arrays with evenly scaled edges, and both
 * end in AddCells. Index i has to mean the same edge in V and U. The arrays are static, so each
 * fill must write all four entries before AddCells reads them.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Draws a sprite in nine parts. The corners keep their size, the edges stretch in one direction and the middle in both.
/// </summary>
public abstract partial class UIImageWidget
{
    private static readonly Vector2[] V = new Vector2[4];
    private static readonly Vector2[] U = new Vector2[4];

    private void SlicedFill(BetterList<Vector3> verts, BetterList<Vector2> uvs)
    {
        var sprite = mSprite!;
        if (!sprite.hasBorder)
        {
            SimpleFill(verts, uvs, false, 1f);
            return;
        }

        var neededWidth = InnerHorizontalBordersSum;
        var neededHeight = InnerVerticalBordersSum;
        if (mFillStrategyIfTooSmall == FillStrategyIfTooSmall.Hide && (mWidth < neededWidth || mHeight < neededHeight))
            return;
        var width = mWidth;
        var height = mHeight;
        var offset = Vector2.Zero;
        if (mFillStrategyIfTooSmall == FillStrategyIfTooSmall.LeaveLarger)
        {
            // The image grows away from the side of the pivot.
            width = MathF.Max(neededWidth, mWidth);
            height = MathF.Max(neededHeight, mHeight);
            var fractions = mPivot.ToVector2();
            // A width of 30 that needs 40 gives an x offset of -5 for a pivot fraction of 0.5, so
            // the image reaches from -5 to 35. The y difference is reversed because y positions
            // run from minus the height up to 0.
            offset = new Vector2((mWidth - width) * fractions.x, (height - mHeight) * fractions.y);
        }

        // PlaceEdges divides by both sizes.
        if (width <= 0f || height <= 0f)
            return;
        var shrink = mFillStrategyIfTooSmall == FillStrategyIfTooSmall.Shrink;
        Span<float> xs = stackalloc float[4], ys = stackalloc float[4];
        PlaceEdges(xs, new Side(ExpandToLeft, sprite.BorderLeftInActualPixelsAfterTrimming),
            new Side(ExpandToRight, sprite.BorderRightInActualPixelsAfterTrimming), width, offset.x, sprite.width,
            neededWidth, shrink);
        PlaceEdges(ys, new Side(ExpandToBottom, sprite.BorderBottomInActualPixelsAfterTrimming),
            new Side(ExpandToTop, sprite.BorderTopInActualPixelsAfterTrimming), height, offset.y, sprite.height,
            neededHeight, shrink);
        for (var i = 0; i < 4; i++)
            V[i] = new Vector2(xs[i] * width, (ys[i] - 1f) * height);
        U[0] = new Vector2(mOuterUV.XMin, mOuterUV.YMin);
        U[1] = new Vector2(mInnerUV.XMin, mInnerUV.YMin);
        U[2] = new Vector2(mInnerUV.XMax, mInnerUV.YMax);
        U[3] = new Vector2(mOuterUV.XMax, mOuterUV.YMax);
        FlipPositions();
        AddCells(verts, uvs, mFillCenter);
    }

    /// <summary>Draws the whole sprite with one scale, but without the area inside its borders.</summary>
    private void HollowFill(BetterList<Vector3> verts, BetterList<Vector2> uvs, Vector4 area)
    {
        var outer = mOuterUV;
        var inner = mInnerUV;
        U[0] = new Vector2(outer.XMin, outer.YMin);
        U[3] = new Vector2(outer.XMax, outer.YMax);
        U[1] = new Vector2(inner.XMin, inner.YMin);
        U[2] = new Vector2(inner.XMax, inner.YMax);
        for (var i = 0; i < 4; i++)
        {
            // The edge's place within the outer rectangle is carried over to the area. With an
            // outer range of 0 to 0.5, an inner edge at 0.1 gives 0.2, which is 20 in an area from
            // 0 to 100, or 80 when flipped.
            var x = (U[i].x - outer.XMin) / outer.width;
            var y = (U[i].y - outer.YMin) / outer.height;
            V[i] = new Vector2(
                Scalar.Lerp(area.x, area.z, flipHorizontal ? 1 - x : x), Scalar.Lerp(area.y, area.w, flipVertical ? 1 - y : y));
        }

        AddCells(verts, uvs, withCenter: false);
    }

    private static void AddCells(BetterList<Vector3> verts, BetterList<Vector2> uvs, bool withCenter)
    {
        for (var column = 0; column < 3; column++)
        {
            for (var row = 0; row < 3; row++)
            {
                // Only the middle cell can be left out, so there are either nine quads or eight.
                if (column == 1 && row == 1 && !withCenter)
                    continue;
                AddQuad(verts, V[column].x, V[row].y, V[column + 1].x, V[row + 1].y);
                AddQuad(uvs, U[column].x, U[row].y, U[column + 1].x, U[row + 1].y);
            }
        }
    }

    private readonly record struct Side(float Expansion, float Border);

    /// <summary>Calculates the four edges on one axis as fractions of the size.</summary>
    private void PlaceEdges(
        Span<float> edges, Side low, Side high, float size, float offset, float spriteSize, float needed, bool shrink)
    {
        var scale = ResolutionScale;
        var pixel = PixelScale;
        var lowBorder = low.Border * scale * pixel;
        var highBorder = high.Border * scale * pixel;
        // A margin that is wider than the border extends into the stretched part.
        edges[0] = low.Expansion > low.Border
            ? (offset - lowBorder - (size - scale * (high.Border - high.Expansion)) * (low.Expansion - low.Border)
                / (spriteSize - low.Expansion - MathF.Max(high.Border, high.Expansion))) / size
            : (offset - scale * low.Expansion) / size;
        edges[3] = high.Expansion > high.Border
            ? 1f + (highBorder + offset + (size - scale * (low.Border - low.Expansion)) * (high.Expansion - high.Border)
                / (spriteSize - high.Expansion - MathF.Max(low.Border, low.Expansion))) / size
            : 1f + (offset + scale * high.Expansion) / size;
        if (shrink && size < needed)
        {
            var factor = size / needed;
            edges[0] *= factor;
            edges[3] = factor * (edges[3] - 1f) + 1f;
            // Both inner edges coincide, so the middle vanishes and the borders share the size in
            // proportion. With borders of 10 and 30, no margins and a size of 30 where 40 is
            // needed, they meet at 0.25, which is 7.5 and 22.5.
            edges[1] = edges[2] = edges[0] + lowBorder / needed;
            return;
        }

        edges[1] = edges[0] + lowBorder / size;
        edges[2] = edges[3] - highBorder / size;
    }

    /// <summary>Mirrors a sliced sprite by its positions instead of its texture coordinates.</summary>
    private void FlipPositions()
    {
        if (!flipHorizontal && !flipVertical)
            return;
        var right = 0f;
        var bottom = 0f;
        foreach (var point in V)
        {
            right = MathF.Max(right, point.x);
            bottom = MathF.Min(bottom, point.y);
        }
        // The edges 0, 10, 90, 100 become 100, 90, 10, 0, while U keeps its order. Measuring from
        // the outermost edge moves a margin to the other side: -5 to 100 turns into 105 to 0.
        for (var i = 0; i < V.Length; i++)
            V[i] = new Vector2(flipHorizontal ? right - V[i].x : V[i].x, flipVertical ? bottom - V[i].y : V[i].y);
    }
}
