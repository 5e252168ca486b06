namespace Gloamcraft.Platform;

/// <summary>
/// A typeface that draws its characters, on request, into one texture. A character comes from the first family that has
/// it, then from the system's fonts.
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

    /// <summary>A font's texture was drawn anew: every texture corner taken from it is void.</summary>
    public static event Action<Font>? TextureRebuilt;

    /// <summary>Families in order of preference. A change draws everything anew.</summary>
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

    /// <summary>What texts in this font are drawn with.</summary>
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

    /// <summary>Whether every machine can draw it, whatever fonts its system has.</summary>
    public static bool IsBuiltIn(char character) => BuiltInFonts.Has(character);

    /// <summary>Makes the pictures of all characters of the text.</summary>
    public void Request(ReadOnlySpan<char> text, int size, FontStyle style = FontStyle.Normal) =>
        glyphs.Request(text, size, style);

    /// <summary>False when no font has the character.</summary>
    public bool Glyph(char character, int size, FontStyle style, out GlyphInfo glyph) =>
        glyphs.Get(character, size, style, out glyph);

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
