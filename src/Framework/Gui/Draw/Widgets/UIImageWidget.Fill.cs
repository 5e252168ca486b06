/*
 * Turns a sprite into vertices, texture coordinates and colours. OnFill stores the sprite in
 * mSprite, CalculateUV derives the texture rectangles from it, and the method for the sprite type
 * adds the quads before the colours are filled up. Simple images take their edges from
 * DrawingDimensions, adapt them to the aspect ratio and add one quad, or leave a hollow image to
 * HollowFill. Symmetrical images reuse that result and mirror it. In widget coordinates, x runs
 * from 0 to mWidth and y from 0 at the top to -mHeight.
 */
namespace Gloamcraft.Framework;

/// <summary>Creates the quads of simple and mirrored images, and provides what all types of images need.</summary>
public abstract partial class UIImageWidget
{
    /// <summary>
    /// The rectangle always begins at the top left corner. <see cref="UIWidget.pivot"/> only aligns the content inside it.
    /// </summary>
    public override Vector2 pivotOffset => new(0f, 1f);

    /// <summary>
    /// A positive result is a margin drawn outside the content, a negative one a gap left by
    /// trimmed pixels. With a margin of 6 and 2 trimmed pixels it is 4, or -2 if expandSprite is
    /// off. These four properties need mSprite to be set.
    /// </summary>
    public float ExpandToLeft => Expansion(mSprite!.expandToLeft) - mSprite!.trimmedLeft;
    public float ExpandToRight => Expansion(mSprite!.expandToRight) - mSprite!.trimmedRight;
    public float ExpandToTop => Expansion(mSprite!.expandToTop) - mSprite!.trimmedTop;
    public float ExpandToBottom => Expansion(mSprite!.expandToBottom) - mSprite!.trimmedBottom;

    /// <summary>The width of the left and right borders of a sliced sprite.</summary>
    public float InnerHorizontalBordersSum => SpriteType != Type.Sliced || mSprite is not { } sprite ? 0f : ResolutionScale
        * (MathF.Max(sprite.BorderLeftInActualPixelsAfterTrimming - ExpandToLeft, 0f)
            + MathF.Max(sprite.BorderRightInActualPixelsAfterTrimming - ExpandToRight, 0f));

    /// <summary>
    /// Counts only the part of a border that lies inside the content. A border of 10 with an
    /// expansion of 4 adds 6, and one that is smaller than the expansion adds 0.
    /// </summary>
    public float InnerVerticalBordersSum => SpriteType != Type.Sliced || mSprite is not { } sprite ? 0f : ResolutionScale
        * (MathF.Max(sprite.BorderBottomInActualPixelsAfterTrimming - ExpandToBottom, 0f)
            + MathF.Max(sprite.BorderTopInActualPixelsAfterTrimming - ExpandToTop, 0f));

    /// <summary>
    /// The left, bottom, right and top edges of a simple image. The content covers the widget's rectangle, and margins extend
    /// beyond it.
    /// </summary>
    public virtual Vector4 DrawingDimensions
    {
        get
        {
            if (mSprite == null)
                return new Vector4(0f, 0f, mWidth, mHeight);
            var left = ExpandToLeft;
            var right = ExpandToRight;
            var top = ExpandToTop;
            var bottom = ExpandToBottom;
            // For a sprite 20 wide with margins of 2 on both sides, the content is 16. In a widget
            // 32 wide, kx is 2, and the edges are at -4 and 36.
            var contentWidth = mSprite.width - left - right;
            var contentHeight = mSprite.height - bottom - top;
            // Content without a width collapses the quad instead of causing a division by zero.
            var kx = contentWidth == 0f ? 0f : mWidth / contentWidth;
            var ky = contentHeight == 0f ? 0f : mHeight / contentHeight;
            return new Vector4(
                -left * kx, -bottom * ky - mHeight, (contentWidth + right) * kx, (contentHeight + top) * ky - mHeight);
        }
    }

    public override void OnFill(
        BetterList<Vector3> verts, BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> uvs2,
        BetterList<Vector2> uvs3)
    {
        if (mainTexture == null || GetSpriteData() is not { } sprite)
            return;
        mSprite = sprite;
        CalculateUV();
        switch (SpriteType)
        {
            case Type.Simple:
                SimpleFill(verts, uvs, true, 1f);
                break;
            case Type.Sliced:
                SlicedFill(verts, uvs);
                break;
            case Type.Tiled:
                TiledFill(verts, uvs);
                break;
            case Type.Filled:
                FilledFill(verts, uvs);
                break;
            case Type.Symmetrical:
                SymmetricalFill(verts, uvs);
                break;
        }

        // Adds as many colours as are missing, one per new vertex, so the fill methods needn't
        // handle colours.
        cols.AddRange(UsePremultipliedAlpha ? VelkTools.ApplyPMA(mColor) : mColor, verts.size - cols.size);
    }

    /// <summary>Calculates the sprite's rectangles in the texture, with and without its borders.</summary>
    public virtual void CalculateUV()
    {
        if (mainTexture is not { } texture || mSprite is not { } sprite)
            return;
        mOuterUV = new Rect(sprite.x, sprite.y, sprite.width, sprite.height);
        // The borders are in pixels, so they are removed before the conversion to texture
        // coordinates.
        mInnerUV = WithoutBorders(mOuterUV);
        VelkMath.ConvertToTexCoords(ref mOuterUV, texture.Width, texture.Height);
        VelkMath.ConvertToTexCoords(ref mInnerUV, texture.Width, texture.Height);
    }

    /// <summary>
    /// Expects pixels with y pointing down, which is why the top border is added to y. With x = 10,
    /// a width of 40 and borders of 5 and 8, the result has x = 15 and a width of 27.
    /// </summary>
    private protected Rect WithoutBorders(Rect rect)
    {
        var left = mSprite!.BorderLeftInActualPixelsAfterTrimming;
        var top = mSprite.BorderTopInActualPixelsAfterTrimming;
        return new Rect(
            rect.x + left, rect.y + top,
            rect.width - left - mSprite.BorderRightInActualPixelsAfterTrimming,
            rect.height - top - mSprite.BorderBottomInActualPixelsAfterTrimming);
    }

    private void SimpleFill(
        BetterList<Vector3> verts, BetterList<Vector2> uvs, bool useAspectRatioConstraint, float scalingFactor)
    {
        var area = DrawingDimensions;
        if (useAspectRatioConstraint)
            area = GetDrawingAreaWithAspectRatio(area, scalingFactor * mSprite!.width, mSprite.height);
        if (isHollow)
        {
            HollowFill(verts, uvs, area);
            return;
        }

        AddQuad(verts, area.x, area.y, area.z, area.w);
        AddUVCoordinates(uvs, new Vector2(mOuterUV.XMin, mOuterUV.YMin), new Vector2(mOuterUV.XMax, mOuterUV.YMax));
    }

    /// <summary>Draws the sprite in the left half and its mirror image in the right half.</summary>
    private void SymmetricalFill(BetterList<Vector3> verts, BetterList<Vector2> uvs)
    {
        // The factor 2 stands for the sprite and its mirror image side by side, so the aspect
        // ratio is that of the whole picture. The area still spans the full widget until the loop
        // halves it.
        SimpleFill(verts, uvs, true, 2f);
        // Fixed before the loop, which appends to the same list. All vertices from index 0 are
        // halved, so the lists must be empty at the start.
        var count = verts.size;
        for (var i = 0; i < count; i++)
        {
            var vertex = verts.buffer![i];
            // In a widget 100 wide, x = 20 moves to 10 and its mirror image to 90, while x = 100
            // puts both at 50, where the halves meet.
            vertex.x /= 2f;
            verts.buffer[i] = vertex;
            verts.Add(new Vector3(mWidth - vertex.x, vertex.y));
            uvs.Add(uvs.buffer![i]);
        }
    }

    private Vector4 GetDrawingAreaWithAspectRatio(Vector4 area, float textureWidth, float textureHeight)
    {
        // The range check depends on the order of the enum's values.
        if (aspectRatioConstraint is <= AspectRatioConstraints.NoConstraint or > AspectRatioConstraints.KeepImageSize)
            return area;
        var left = ExpandToLeft;
        var right = ExpandToRight;
        var top = ExpandToTop;
        var bottom = ExpandToBottom;
        var kx = (area.z - area.x) / textureWidth;
        var ky = (area.w - area.y) / textureHeight;
        // Removes the scaled margins, because the ratio applies to the content alone.
        var inner = new Vector4(area.x + left * kx, area.y + bottom * ky, area.z - right * kx, area.w - top * ky);
        var innerWidth = inner.z - inner.x;
        var innerHeight = inner.w - inner.y;
        var width = textureWidth - left - right;
        var height = textureHeight - top - bottom;
        // For content of 50 x 50 in an area of 200 x 100, AspectFill gives 4, AspectFit gives 2,
        // and the remaining case keeps the sprite's own size.
        var scale = aspectRatioConstraint switch
        {
            AspectRatioConstraints.AspectFill => MathF.Max(innerWidth / width, innerHeight / height),
            AspectRatioConstraints.AspectFit => MathF.Min(innerWidth / width, innerHeight / height),
            _ => 1f,
        };
        width *= scale;
        height *= scale;
        var place = ContentPosition(innerWidth, innerHeight, width, height);
        // Adds the margins again with the uniform scale. The position points down, so it is
        // subtracted from the top edge.
        return new Vector4(
            inner.x + place.x - left * scale, inner.w - place.y - height - bottom * scale,
            inner.x + place.x + width + right * scale, inner.w - place.y + top * scale);
    }

    /// <summary>Returns the position of the content relative to the container's top left corner, with y pointing down.</summary>
    private Vector2 ContentPosition(float containerWidth, float containerHeight, float contentWidth, float contentHeight)
    {
        var fractions = mPivot.ToVector2();
        // The free space is negative if the content is larger. With 100, 200 and a fraction of
        // 0.5, the position is -50, and the content overhangs equally on both sides.
        return new Vector2((containerWidth - contentWidth) * fractions.x, (containerHeight - contentHeight) * fractions.y);
    }

    /// <summary>Adds the corners clockwise, beginning at the bottom left. The triangles depend on this order.</summary>
    private static void AddQuad(BetterList<Vector3> verts, float left, float bottom, float right, float top)
    {
        verts.Add(new Vector3(left, bottom));
        verts.Add(new Vector3(left, top));
        verts.Add(new Vector3(right, top));
        verts.Add(new Vector3(right, bottom));
    }

    /// <summary>
    /// Uses the same corner order as the vertices, so that each coordinate belongs to its corner.
    /// </summary>
    private static void AddQuad(BetterList<Vector2> uvs, float left, float bottom, float right, float top)
    {
        uvs.Add(new Vector2(left, bottom));
        uvs.Add(new Vector2(left, top));
        uvs.Add(new Vector2(right, top));
        uvs.Add(new Vector2(right, bottom));
    }

    private void AddUVCoordinates(BetterList<Vector2> uvs, Vector2 a, Vector2 b)
    {
        // Swapping the edges mirrors the picture while the vertices stay in place.
        if (flipHorizontal)
            (a.x, b.x) = (b.x, a.x);
        if (flipVertical)
            (a.y, b.y) = (b.y, a.y);
        AddQuad(uvs, a.x, a.y, b.x, b.y);
    }

    private float Expansion(int margin) => expandSprite ? margin : 0f;
}
