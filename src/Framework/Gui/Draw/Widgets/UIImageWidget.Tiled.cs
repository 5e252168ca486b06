/*
 * Covers the widget with copies of the sprite, row by row from the bottom left. TiledFill works in
 * fractions of the widget's size, where an axis that isn't repeated has one tile of size 1, and
 * scales them only when it adds the quads. Cut shortens the tile that would pass the end, together
 * with its texture range.
 */
namespace Gloamcraft.Framework;

/// <summary>Repeats the sprite. The last tile of each row and column is cut off.</summary>
public abstract partial class UIImageWidget
{
    private const float SmallestTile = 0.01f;

    private void TiledFill(BetterList<Vector3> verts, BetterList<Vector2> uvs)
    {
        if (material?.MainTexture == null)
            return;
        var sprite = mSprite!;
        var scale = PixelScale * ResolutionScale;
        var tileWidth = 1f;
        var tileHeight = 1f;
        var left = ExpandToLeft / sprite.WidthWithTrims;
        var right = ExpandToRight / sprite.WidthWithTrims;
        var top = ExpandToTop / sprite.HeightWithTrims;
        var bottom = ExpandToBottom / sprite.HeightWithTrims;
        if (TiledSpriteType is TiledType.Grid or TiledType.Horizontal)
        {
            // A sprite that is 20 wide at scale 1 in a widget of 100 gives 0.2, so five columns.
            tileWidth = MathF.Abs(sprite.WidthWithTrims * scale / mWidth);
            left = ExpandToLeft * scale / mWidth;
            right = ExpandToRight * scale / mWidth;
        }

        if (TiledSpriteType is TiledType.Grid or TiledType.Vertical)
        {
            tileHeight = MathF.Abs(sprite.HeightWithTrims * scale / mHeight);
            top = ExpandToTop * scale / mHeight;
            bottom = ExpandToBottom * scale / mHeight;
        }

        // A step of zero would never end the loops below. The negated comparison also catches NaN,
        // for which every ordered comparison is false.
        if (!(tileWidth * tileHeight >= SmallestTile * SmallestTile))
            tileWidth = tileHeight = SmallestTile;
        for (var y = 0f; y < 1f; y += tileHeight)
        {
            var (yEnd, v1) = Cut(y, y + tileHeight, mOuterUV.YMin, mOuterUV.YMax);
            for (var x = 0f; x < 1f; x += tileWidth)
            {
                var (xEnd, u1) = Cut(x, x + tileWidth, mOuterUV.XMin, mOuterUV.XMax);
                AddQuad(
                    verts, (x - left) * mWidth, (y - bottom - 1f) * mHeight, (xEnd + right) * mWidth,
                    (yEnd + top - 1f) * mHeight);
                AddQuad(uvs, mOuterUV.XMin, mOuterUV.YMin, u1, v1);
            }
        }
    }

    /// <summary>
    /// A tile from 0.9 to 1.2 ends at 1 and keeps a third of its texture: a range from 0 to 0.6 is
    /// cut at 0.2.
    /// </summary>
    private static (float End, float TexCoord) Cut(float start, float end, float from, float to) =>
        end > 1f ? (1f, from + (1f - start) * (to - from) / (end - start)) : (end, to);
}
