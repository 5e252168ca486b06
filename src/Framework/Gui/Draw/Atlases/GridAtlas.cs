/*
 * Packs sprites of one size into rows of a texture that grows as sprites are added. AddTextures
 * gets the needed size from GetMinimumTextureSize, redraws the old sprites into a larger render
 * texture when the present one is too small, and then draws the new ones. CalculateSpritePosition
 * turns an index into a cell and is passed to both drawing steps.
 */
namespace Gloamcraft.Framework;

/// <summary>An atlas with cells of equal size.</summary>
public class GridAtlas(string atlasName, Vector2 maxSize, Vector2 spriteSize, int initialCapacity)
    : DynamicAtlas(atlasName, maxSize)
{
    public Vector2 SpriteSize { get; set; } = spriteSize;

    /// <summary>Returns (0, 0) when not even one sprite fits.</summary>
    public static Vector2 GetMinimumTextureSize(int spriteCount, Vector2 spriteSize, float maximumWidth)
    {
        var width = spriteSize.x + 2f * Padding;
        var height = spriteSize.y + 2f * Padding;
        var perRow = (int)MathF.Floor(maximumWidth / width);
        if (perRow == 0)
        {
            logger.FatalError($"Sprites with size: {spriteSize} cannot fit in atlas with maximum width: {maximumWidth}");
            return default;
        }
        // With padded cells of 32 by 32 and a maximum width of 128, perRow is 4. Ten sprites need
        // (10 + 3) / 4 = 3 rows, so a height of 96 becomes 128. Three sprites fit in one row, 96
        // wide, which also becomes 128.
        return perRow < spriteCount
            ? new Vector2(maximumWidth, PowerOfTwo(height * ((spriteCount + perRow - 1) / perRow)))
            : new Vector2(PowerOfTwo(spriteCount * width), PowerOfTwo(height));
    }

    /// <summary>Has no effect after the texture was created.</summary>
    public void ChangeSize(Vector2 newMaxSize, Vector2 newSpriteSize)
    {
        // Cells are computed from SpriteSize on each call, so a new size would no longer match
        // sprites already drawn.
        if (IsEmpty)
        {
            MaxSize = newMaxSize;
            SpriteSize = newSpriteSize;
        }
    }

    public override bool AddTextures(List<Texture> textures)
    {
        var needed = Math.Max(Sprites.Count, textures.Count + UsedSpriteCount);
        var size = GetMinimumTextureSize(Math.Max(needed, initialCapacity), SpriteSize, (int)MaxSize.x);
        if (size == default)
            return false;
        if (size.x > MaxSize.x || size.y > MaxSize.y)
        {
            logger.FatalError($"Atlas: {AtlasName} with maximum size: {MaxSize} cannot support size {size}");
            return false;
        }
        var mustGrow = IsEmpty || size.x > TextureSize.x || size.y > TextureSize.y;
        if (mustGrow)
            DrawOldAtlas(CreateRenderTexture(size), CalculateSpritePosition);
        DrawNewTextures(textures, CalculateSpritePosition, Sprites.Count, fillUnused: true);
        // Dispatched last, when the new texture already holds both old and new sprites.
        if (mustGrow)
            DispatchPlain(TextureChanged);
        return true;
    }

    public Rect CalculateSpritePosition(int index, Texture texture)
    {
        var width = SpriteSize.x + 2f * Padding;
        var height = SpriteSize.y + 2f * Padding;
        var perRow = (int)MathF.Floor(texture.Width / width);
        // The cell includes the padding. With four 32 by 32 cells per row, index 5 gives column 1
        // and row 1, so (32, 32).
        return new Rect(index % perRow * width, index / perRow * height, width, height);
    }

    private static float PowerOfTwo(float length) => System.Numerics.BitOperations.RoundUpToPowerOf2((uint)MathF.Ceiling(length));
}
