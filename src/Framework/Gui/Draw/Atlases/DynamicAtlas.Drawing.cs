namespace Gloamcraft.Framework;

/// <summary>
/// Draws textures into the atlas. Positions are in pixels from the top left corner, and include the padding of the sprite.
/// </summary>
public abstract partial class DynamicAtlas
{
    /// <summary>Returns the area for the texture of the sprite with this index.</summary>
    protected delegate Rect PlaceOf(int index, Texture texture);

    private readonly Vector3[] corners = new Vector3[4];
    private readonly Vector2[] texCoords = new Vector2[4];

    /// <summary>
    /// Adds a reference to each texture's sprite. Sprites whose pixels were lost are drawn again in the same place.
    /// </summary>
    public void OverwriteOldTextures(List<Texture> textures)
    {
        var target = AtlasTexture as RenderTarget;
        foreach (var texture in textures)
        {
            if (Find(texture.Name) is not { } sprite)
                continue;
            Count(sprite);
            if (!sprite.SpriteLost)
                continue;
            sprite.SpriteLost = false;
            Draw(texture, target, Padded(sprite), WholeTexture(texture));
        }
    }

    protected RenderTarget CreateRenderTexture(Vector2 size)
    {
        var target = new RenderTarget((int)size.x, (int)size.y, name: atlasName);
        target.Clear(Color.Clear);
        return target;
    }

    /// <summary>Copies all sprites to their areas in a new texture, which replaces the old one.</summary>
    protected void DrawOldAtlas(RenderTarget target, PlaceOf placeOf)
    {
        var old = AtlasTexture;
        if (old != null)
        {
            for (var i = 0; i < Sprites.Count; i++)
            {
                var sprite = Sprites[i];
                var from = Padded(sprite);
                var to = placeOf(i, target);
                Draw(old, target, to,
                    new Rect(from.x / old.Width, 1f - from.YMax / old.Height, from.width / old.Width, from.height / old.Height));
                sprite.SetRect(to, Padding);
            }
        }
        AtlasTexture = target;
        old.Destroy();
    }

    /// <summary>Draws textures that have no sprite yet.</summary>
    /// <param name="first">The index of the first area.</param>
    /// <param name="fillUnused">Whether textures for which there is no space replace unused sprites.</param>
    protected void DrawNewTextures(List<Texture> textures, PlaceOf placeOf, int first, bool fillUnused)
    {
        var target = (RenderTarget)AtlasTexture!;
        var searchIndex = 0;
        foreach (var texture in textures)
        {
            var place = placeOf(first, target);
            DynamicSpriteData sprite;
            if (fillUnused && (place.XMax > target.Width || place.YMax > target.Height)
                && FindFirstUnusedSprite(ref searchIndex) is { } unused)
            {
                sprite = unused;
                numberOfUnused--;
                UIAtlas.RenameSprite(sprite.name, texture.Name);
                place = placeOf(searchIndex - 1, target);
            }
            else
            {
                sprite = new DynamicSpriteData { name = texture.Name };
                UIAtlas.AddSprite(sprite);
                first++;
            }
            sprite.ReferenceCount = 1;
            sprite.SpriteLost = false;
            sprite.SetRect(place, Padding);
            Draw(texture, target, place, WholeTexture(texture));
        }
    }

    private DynamicSpriteData? FindFirstUnusedSprite(ref int searchIndex)
    {
        while (searchIndex < Sprites.Count)
        {
            if (Sprites[searchIndex++] is DynamicSpriteData { IsUsed: false } sprite)
                return sprite;
        }
        return null;
    }

    private static Rect Padded(UISpriteData sprite) => new(
        sprite.x - Padding, sprite.y - Padding, sprite.width + 2f * Padding, sprite.height + 2f * Padding);

    /// <summary>Returns the area of the whole texture and a padding, which repeats the pixels of the edge.</summary>
    private static Rect WholeTexture(Texture texture)
    {
        var x = (float)Padding / texture.Width;
        var y = (float)Padding / texture.Height;
        return new Rect(-x, -y, 1f + 2f * x, 1f + 2f * y);
    }

    /// <summary>
    /// Draws a part of a texture into an area of the target. The part is in fractions of the texture, with y pointing up.
    /// </summary>
    private void Draw(Texture texture, RenderTarget? target, Rect place, Rect part)
    {
        if (target == null)
            return;
        var left = 2f * place.x / target.Width - 1f;
        var right = 2f * place.XMax / target.Width - 1f;
        var top = 1f - 2f * place.y / target.Height;
        var bottom = 1f - 2f * place.YMax / target.Height;
        corners[0] = new Vector3(left, bottom);
        corners[1] = new Vector3(left, top);
        corners[2] = new Vector3(right, top);
        corners[3] = new Vector3(right, bottom);
        texCoords[0] = new Vector2(part.x, part.y);
        texCoords[1] = new Vector2(part.x, part.YMax);
        texCoords[2] = new Vector2(part.XMax, part.YMax);
        texCoords[3] = new Vector2(part.XMax, part.y);
        var mesh = new Mesh();
        mesh.SetPositions(corners);
        mesh.SetTexCoords(0, texCoords);
        mesh.SetColors([Color32.White, Color32.White, Color32.White, Color32.White]);
        mesh.SetTriangles([0, 1, 2, 2, 3, 0]);
        AtlasingMaterial.MainTexture = texture;
        var before = Graphics.Target;
        try
        {
            Graphics.Target = target;
            Graphics.DrawNow(mesh, AtlasingMaterial, Matrix4x4.Identity);
        }
        finally
        {
            Graphics.Target = before;
            AtlasingMaterial.MainTexture = null;
            mesh.DestroyImmediate();
        }
    }
}
