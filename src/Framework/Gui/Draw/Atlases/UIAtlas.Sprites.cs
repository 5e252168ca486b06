/*
 * Gives access to an atlas's sprites by list, name or search text. On a reference atlas, calls
 * such as GetSprite and AddSprite go to the replacement, and otherwise to the atlas's own data or
 * the base class. Sprites in the older format wait in their own list until Upgrade moves them to
 * mSprites, which spriteList and GetSprite trigger when mSprites is empty.
 */
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>The sprites, and an older format that some atlases still use.</summary>
public partial class UIAtlas
{
    /// <summary>The unit of the rectangles in the older format.</summary>
    public enum Coordinates
    {
        Pixels = 0,
        TexCoords = 1,
    }

    /// <summary>A sprite in the older format.</summary>
    public class Sprite
    {
        public string name = "";
        public Rect outer = new(0f, 0f, 1f, 1f);
        public Rect inner = new(0f, 0f, 1f, 1f);
        public bool rotated;
        public float paddingLeft, paddingRight, paddingTop, paddingBottom;

        public bool hasPadding => paddingLeft != 0f || paddingRight != 0f || paddingTop != 0f || paddingBottom != 0f;
    }

    /// <summary>
    /// Stands in for the width and height when the material has no texture, so a sprite covering
    /// 0.25 of the width becomes 128 pixels wide.
    /// </summary>
    private const int AssumedTextureSize = 512;

    [Authored] private List<Sprite> sprites = [];
    [Authored] private Coordinates mCoordinates;

    public override List<UISpriteData> spriteList
    {
        get
        {
            if (mSprites.Count == 0)
                Upgrade();
            // A reference without a replacement falls back to its own list, but only outside play.
            // While playing, the replacement getter throws.
            return Replacing?.spriteList ?? mSprites;
        }

        set
        {
            if (Replacing is { } other)
                other.spriteList = value;
            else
                mSprites = value;
        }
    }

    public override int AtlasResolutionHeight
    {
        // Only a missing replacement leads to the own field. A height of 0 from the replacement is
        // returned as it is.
        get => Replacing?.AtlasResolutionHeight ?? atlasResolutionHeight;
        set
        {
            if (Replacing is { } other)
                other.AtlasResolutionHeight = value;
            else
                atlasResolutionHeight = value;
        }
    }

    public override float AtlasResolutionScale => Replacing?.AtlasResolutionScale ?? base.AtlasResolutionScale;

    public HashSet<string> AllAtlasSpriteNames => [.. spriteList.Select(sprite => sprite.name)];

    /// <summary>
    /// Follows the chain of references recursively, and an atlas counts as referring to itself. It
    /// reads mReplacement and not replacement, whose getter would throw for an empty reference
    /// while playing.
    /// </summary>
    public override bool References(BaseAtlas? atlas) =>
        atlas.Alive()
        && (ReferenceEquals(atlas, this)
            || (type == AtlasType.Reference && mReplacement.Alive() && mReplacement.References(atlas)));

    public override UISpriteData? GetSprite(string? name)
    {
        if (Replacing is { } other)
            return other.GetSprite(name);
        if (string.IsNullOrEmpty(name))
            return null;
        if (mSprites.Count == 0)
            Upgrade();
        return base.GetSprite(name);
    }

    public override void RemoveSprite(UISpriteData? sprite)
    {
        if (Replacing is { } other)
            other.RemoveSprite(sprite);
        else
            base.RemoveSprite(sprite);
    }

    public override void ClearAllSpriteData()
    {
        if (Replacing is { } other)
            other.ClearAllSpriteData();
        else
            base.ClearAllSpriteData();
    }

    public override void RemoveAllSpriteData(Predicate<UISpriteData>? predicate)
    {
        if (Replacing is { } other)
            other.RemoveAllSpriteData(predicate);
        else
            base.RemoveAllSpriteData(predicate);
    }

    public override void RenameSprite(string oldName, string newName)
    {
        if (Replacing is { } other)
            other.RenameSprite(oldName, newName);
        else
            base.RenameSprite(oldName, newName);
    }

    /// <summary>
    /// When the replacement returns false, that is the result, and the sprite isn't added here
    /// instead.
    /// </summary>
    public override bool AddSprite(UISpriteData? sprite) => Replacing?.AddSprite(sprite) ?? base.AddSprite(sprite);

    /// <summary>Returns the ratio of width to height, or 0 when there is no such sprite.</summary>
    public float GetSpriteAspectRatio(string name) =>
        GetSprite(name) is { height: not 0 } sprite ? (float)sprite.width / sprite.height : 0f;

    /// <summary>
    /// Returns the names of the sprites. With a search text, it returns the name that equals the text, or otherwise all names
    /// that contain each of its words.
    /// </summary>
    public List<string> GetListOfSprites(string? match = null)
    {
        // End finds the last atlas of the chain, and its spriteList converts older sprites if
        // needed.
        var names = End.spriteList.Select(sprite => sprite.name).Where(name => !string.IsNullOrEmpty(name)).ToList();
        if (string.IsNullOrEmpty(match))
            return names;
        // With "Icon" and "IconBig", the text "icon" returns only "Icon".
        if (names.Find(name => name.Equals(match, StringComparison.OrdinalIgnoreCase)) is { } exact)
            return [exact];
        var words = match.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // The words may occur in any order, so "big ic" finds "IconBig". A text of spaces has no
        // words and matches all names.
        return names.FindAll(name => words.All(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)));
    }

    /// <summary>
    /// Compares character codes, so capitals come before small letters whatever the culture. It
    /// sorts this atlas's own list, even for a reference.
    /// </summary>
    public void SortAlphabetically() => mSprites.Sort((a, b) => string.CompareOrdinal(a.name, b.name));

    /// <summary>Converts sprites from the older format. Returns false when there are none.</summary>
    private bool Upgrade()
    {
        // Existing sprites in the new format take precedence, and the older ones are then left
        // alone.
        if (mSprites.Count > 0 || sprites.Count == 0)
            return false;
        var texture = material.OrNull()?.MainTexture;
        var width = texture?.Width ?? AssumedTextureSize;
        var height = texture?.Height ?? AssumedTextureSize;
        foreach (var old in sprites)
        {
            var outer = old.outer;
            var inner = old.inner;
            if (mCoordinates == Coordinates.TexCoords)
            {
                outer = VelkMath.ConvertToPixels(outer, width, height, true);
                inner = VelkMath.ConvertToPixels(inner, width, height, true);
            }

            var sprite = new UISpriteData { name = old.name };
            sprite.SetRect(outer);
            // The border widths are the gaps between the two rectangles, passed as left, bottom,
            // right, top. If outer spans x 10 to 50 and y 0 to 40, and inner x 14 to 44 and y 5 to
            // 32, they are 4, 8, 6 and 5. As y points down, the bottom comes from YMax.
            sprite.SetBorder(
                Scalar.RoundToInt(inner.XMin - outer.XMin), Scalar.RoundToInt(outer.YMax - inner.YMax),
                Scalar.RoundToInt(outer.XMax - inner.XMax), Scalar.RoundToInt(inner.YMin - outer.YMin));
            mSprites.Add(sprite);
        }

        // Emptying the older list keeps these sprites from being converted again if mSprites is
        // cleared later. The dictionary is dropped because it could lack the new sprites.
        sprites.Clear();
        spriteDictionary = null;
        return true;
    }
}
