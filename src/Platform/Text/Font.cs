using System.Text;

namespace Gloamcraft.Platform;

/// <summary>
/// A font that renders characters into a texture when they are needed. Each character comes from the first family that contains
/// it, or else from a system font.
/// </summary>
public sealed partial class Font : DataAsset
{
    public const string DefaultFamily = "Inter";
    private const string ShaderName = "Unlit/Dynamic Font";

    [Authored] private string[] familyNames = [DefaultFamily];
    private readonly GlyphTexture glyphs;
    private FontFaces faces;
    private Material? material;

    public Font(params string[] familyNames)
    {
        if (familyNames.Length > 0)
            this.familyNames = familyNames;
        faces = new FontFaces(this.familyNames);
        glyphs = new GlyphTexture(this);
    }

    public Font() : this([])
    {
    }

    /// <summary>Raised when the font's texture was rendered again, so that all texture coordinates are invalid.</summary>
    public static event Action<Font>? TextureRebuilt;

    /// <summary>The font families by priority. Changing them renders all characters again.</summary>
    public string[] FamilyNames
    {
        get => familyNames;
        set
        {
            if (familyNames.AsSpan().SequenceEqual(value))
                return;
            familyNames = value;
            ChangeFaces(new FontFaces(value));
        }
    }

    /// <summary>The material for drawing text in this font.</summary>
    public Material Material
    {
        get
        {
            if (!material.Alive())
                material = new Material(Shader.Find(ShaderName)!) { Name = Name, MainTexture = Texture };
            return material!;
        }
    }

    public Texture Texture => glyphs.Texture;

    internal FontFaces Faces => faces;

    /// <summary>
    /// Returns whether one of the shipped fonts contains the character, so that it doesn't depend on the system's fonts.
    /// </summary>
    public static bool IsBuiltIn(char character) => BuiltInFonts.Has(character);

    /// <summary>Returns whether a shipped font or a font of this computer contains the character.</summary>
    public static bool CanDraw(Rune character) =>
        BuiltInFonts.Has(character.Value) || SystemFonts.FindFor(character.Value) != null;

    /// <summary>Renders all characters of the text that aren't in the texture yet.</summary>
    public void Request(ReadOnlySpan<char> text, int size, FontStyle style = FontStyle.Normal) =>
        glyphs.Request(text, size, style);

    /// <summary>
    /// Returns false when there is nothing to draw. If no font contains the character, the glyph is a replacement character.
    /// </summary>
    public bool Glyph(char character, int size, FontStyle style, out GlyphInfo glyph) =>
        glyphs.Get([character], size, style, out glyph);

    /// <param name="symbol">
    /// The characters that are drawn with one glyph. See <see cref="TextElements.GlyphLengthAt"/>.
    /// </param>
    public bool Glyph(ReadOnlySpan<char> symbol, int size, FontStyle style, out GlyphInfo glyph) =>
        glyphs.Get(symbol, size, style, out glyph);

    protected internal override void EngineFieldsSet() => ChangeFaces(new FontFaces(familyNames));

    protected internal override void EngineDestroy()
    {
        if (material.Alive())
            DestroyNow(material);
        DestroyNow(Texture);
    }

    internal void ChangeFaces(FontFaces changed)
    {
        faces = changed;
        glyphs.Forget();
    }

    internal void RaiseTextureRebuilt() => TextureRebuilt?.Invoke(this);
}
