using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Packs textures of any size. When the atlas is full, the shorter edge of its texture is doubled.</summary>
public class AbsoluteAtlas : DynamicAtlas
{
    private static readonly Vector2 DefaultInitialSize = new(64f, 64f);

    private readonly Vector2 initialSize;

    /// <summary>Manages the free space of the texture.</summary>
    private TexturePacker packer;

    public AbsoluteAtlas(string atlasName, Vector2 maxSize)
        : this(atlasName, maxSize, DefaultInitialSize)
    {
    }

    public AbsoluteAtlas(string atlasName, Vector2 maxSize, Vector2 initialSize)
        : base(atlasName, maxSize)
    {
        if (initialSize.x > maxSize.x || initialSize.y > maxSize.y)
            logger.FatalError("Absolute atlas initial size can not be greater than maximum size of it. " + atlasName);
        this.initialSize = initialSize;
        packer = new TexturePacker(initialSize, false);
    }

    public override bool AddTextures(List<Texture> textures) => AddToFreeSpace(textures) || Repack(textures);

    /// <summary>Returns the area of all sprites and the new textures, including their padding.</summary>
    public float MinimalAtlasTextureArea(List<Texture> newTextures) =>
        Sprites.Sum(sprite => (sprite.width + 2f * Padding) * (sprite.height + 2f * Padding))
        + newTextures.Sum(texture => (texture.Width + 2f * Padding) * (texture.Height + 2f * Padding));

    /// <summary>Returns false when the atlas would exceed its maximum size.</summary>
    public bool TryFindingMinimalAtlasTextureSize(List<Texture> newTextures, out Vector2 size)
    {
        size = initialSize;
        var area = MinimalAtlasTextureArea(newTextures);
        if (area > MaxSize.x * MaxSize.y)
            return false;
        while (size.x * size.y < area)
        {
            if (!TryResizingSmallerEdge(ref size))
                return false;
        }
        return true;
    }

    public bool TryResizingSmallerEdge(ref Vector2 size)
    {
        var wider = 2f * size.x <= MaxSize.x;
        var higher = 2f * size.y <= MaxSize.y;
        if (wider && (!higher || size.x <= size.y))
            size.x *= 2f;
        else if (higher)
            size.y *= 2f;
        else
            return false;
        return true;
    }

    private static Rect Bordered(float width, float height) => new(0f, 0f, width + 2f * Padding, height + 2f * Padding);

    private bool AddToFreeSpace(List<Texture> textures)
    {
        if (!TryFindingMinimalAtlasTextureSize(textures, out var size) || ((int)size.x, (int)size.y) != packer.BinSize)
            return false;
        var rects = textures.ConvertAll(texture => Bordered(texture.Width, texture.Height));
        if (packer.Insert(rects, TexturePacker.FreeRectChoiceHeuristic.RectBestShortSideFit) is not { } places)
            return false;
        var isNew = IsEmpty;
        if (isNew)
            AtlasTexture = CreateRenderTexture(initialSize);
        DrawNewTextures(textures, (index, _) => places[index], 0, fillUnused: false);
        if (isNew)
            DispatchPlain(TextureChanged);
        return true;
    }

    private bool Repack(List<Texture> textures)
    {
        GetUIAtlas()?.RemoveAllSpriteData(static sprite => sprite is DynamicSpriteData { IsUsed: false });
        numberOfUnused = 0;
        if (!TryFindingMinimalAtlasTextureSize(textures, out var size))
            return false;
        do
        {
            var rects = Sprites.ConvertAll(sprite => Bordered(sprite.width, sprite.height));
            rects.AddRange(textures.ConvertAll(texture => Bordered(texture.Width, texture.Height)));
            // The old packer is kept until the new one has succeeded, because it describes the current texture.
            var attempt = new TexturePacker(size, false);
            if (attempt.Insert(rects, TexturePacker.FreeRectChoiceHeuristic.RectBestShortSideFit) is not { } places)
                continue;
            packer = attempt;
            DrawOldAtlas(CreateRenderTexture(size), (index, _) => places[index]);
            DrawNewTextures(textures, (index, _) => places[index], Sprites.Count, fillUnused: false);
            DispatchPlain(TextureChanged);
            return true;
        }
        while (TryResizingSmallerEdge(ref size));
        return false;
    }
}
