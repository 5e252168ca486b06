namespace Gloamcraft.Framework;

/// <summary>
/// Measures, wraps and prints texts with a dynamic font in whole pixels. It can use other fonts for some languages, to which it
/// then forwards all calls.
/// </summary>
public partial class UIFont : SceneBehaviourEventDispatcher
{
    public enum Alignment
    {
        Left = 0,
        Center = 1,
        Right = 2,
    }

    public const char ZeroWidthSpace = '\u200B';

    [Authored] private Material? mMat;
    [Authored] private List<UIFontStrategy> fontStrategies = [];
    [Authored] private UIFont? defaultFont;
    [Authored] private Font? mDynamicFont;
    private bool? mPMA;

    /// <summary>Fonts for single languages, sorted by priority.</summary>
    public IReadOnlyList<UIFontStrategy> FontStrategies => fontStrategies;

    public bool isValid => mDynamicFont.Alive();

    /// <summary>The font that replaces this one in the current language, or null.</summary>
    public UIFont? ReplacementFont
    {
        get
        {
            if (fontStrategies.Count > 0)
            {
                var code = LanguageUtil.GetCachedLanguageCode();
                foreach (var strategy in fontStrategies)
                {
                    if (strategy.LanguageInfoCode == code && strategy.UIFont.Alive() && strategy.UIFont.isValid)
                        return strategy.UIFont;
                }
            }
            return defaultFont.OrNull();
        }
    }

    /// <summary>The last font in the chain of replacements.</summary>
    private UIFont Actual
    {
        get
        {
            var font = this;
            while (font.ReplacementFont is { } replacement && !ReferenceEquals(replacement, font))
                font = replacement;
            return font;
        }
    }

    /// <summary>Used when no strategy matches. Assigning the font itself sets it to null.</summary>
    public UIFont? DefaultFont
    {
        get => defaultFont;
        set
        {
            if (ReferenceEquals(value, this))
                value = null;
            if (ReferenceEquals(value, defaultFont))
                return;
            if (value.Alive() && ReferenceEquals(value.defaultFont, this))
                value.defaultFont = null;
            if (defaultFont.Alive())
                MarkAsDirty();
            defaultFont = value;
            MarkAsDirty();
        }
    }

    public Font? dynamicFont
    {
        get => Actual.mDynamicFont.OrNull();
        set => Actual.SetDynamicFont(value);
    }

    /// <summary>The material. A custom material gets the texture of the dynamic font.</summary>
    public Material? material
    {
        get => Actual.GetMaterial();
        set => Actual.SetMaterial(value);
    }

    public bool premultipliedAlpha => Actual.IsPremultiplied();

    public Texture? texture => material?.MainTexture;

    public Texture? dynamicTexture => dynamicFont?.Material.MainTexture;

    /// <summary>Updates the font whenever the player's language changes.</summary>
    public void InitFont() => NLocalization.Instance.Subscribe(NLocalization.LanguageChanged, OnLanguageChanged);

    /// <summary>Updates the layout of all labels that use this font or a related one.</summary>
    public void MarkAsDirty()
    {
        if (ReplacementFont is { } replacement && !ReferenceEquals(replacement, this))
            replacement.MarkAsDirty();
        foreach (var label in SceneBehaviourProxy.FindObjectsOfType<UILabel>())
        {
            if (!label.IsActiveAndEnabled || !CheckIfRelated(this, label.Font))
                continue;
            var font = label.Font;
            label.Font = null;
            label.Font = font;
        }
    }

    public bool References(UIFont? font) =>
        font.Alive()
        && (ReferenceEquals(font, this)
            || ReplacementFont is { } replacement && !ReferenceEquals(replacement, this) && replacement.References(font));

    public static bool CheckIfRelated(UIFont? a, UIFont? b)
    {
        if (!a.Alive() || !b.Alive() || a.dynamicFont is not { } first || b.dynamicFont is not { } second)
            return false;
        return first.FamilyNames.AsSpan(0, 1).SequenceEqual(second.FamilyNames.AsSpan(0, 1)) || a.References(b)
            || b.References(a);
    }

    /// <summary>Replaces an earlier strategy for the same language.</summary>
    public void AddFontStrategy(UIFontStrategy strategy)
    {
        var index = fontStrategies.FindLastIndex(known => known.LanguageInfoCode == strategy.LanguageInfoCode);
        if (index < 0)
            fontStrategies.Add(strategy);
        else
            fontStrategies[index] = strategy;
    }

    public bool HasFontStrategy(string code) => fontStrategies.Exists(strategy => strategy.LanguageInfoCode == code);

    /// <summary>Returns the font that contains the most characters of the text.</summary>
    public UIFont? GetFontByText(string text, int fontSize, FontStyle fontStyle)
    {
        var best = ReplacementFont;
        if (AllGlyphsExistInFont(best, text, fontSize, fontStyle, out var fewest))
            return best;
        foreach (var strategy in fontStrategies)
        {
            if (!ReferenceEquals(strategy.UIFont, best) && IsBetter(strategy.UIFont))
                return best;
        }
        IsBetter(defaultFont);
        return best;

        // Returns true when no other font can be better.
        bool IsBetter(UIFont? candidate)
        {
            AllGlyphsExistInFont(candidate, text, fontSize, fontStyle, out var missing);
            if (missing >= fewest)
                return false;
            best = candidate;
            fewest = missing;
            return missing == 0;
        }
    }

    /// <summary>Counts the characters for which the font has no glyph. White space and placeholders are ignored.</summary>
    public static bool AllGlyphsExistInFont(UIFont? font, string text, int fontSize, FontStyle fontStyle, out int missing)
    {
        missing = int.MaxValue;
        if (!font.Alive() || font.mDynamicFont.OrNull() is not { } dynamicFont)
            return false;
        font.Request(text, fontSize, fontStyle);
        missing = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (char.IsWhiteSpace(text[i]) || CheckIfItIsPlaceholder(text, i, out _) >= 0)
                continue;
            var length = TextElements.GlyphLengthAt(text, i);
            if (!dynamicFont.Glyph(text.AsSpan(i, length), fontSize, fontStyle, out var glyph)
                || glyph is { GlyphWidth: 0, GlyphHeight: 0 } || glyph.IsReplacement)
            {
                missing++;
            }
            i += length - 1;
        }
        return missing == 0;
    }

    private void OnLanguageChanged(EventArgs args) => MarkAsDirty();

    private void SetDynamicFont(Font? value)
    {
        if (ReferenceEquals(value, mDynamicFont))
            return;
        if (mDynamicFont.Alive())
            SetMaterial(null);
        mDynamicFont = value;
        MarkAsDirty();
    }

    private Material? GetMaterial()
    {
        var own = mDynamicFont.OrNull()?.Material;
        if (!mMat.Alive())
            return own;
        if (own != null && !ReferenceEquals(mMat.MainTexture, own.MainTexture))
            mMat.MainTexture = own.MainTexture;
        return mMat;
    }

    private void SetMaterial(Material? value)
    {
        if (ReferenceEquals(value, mMat))
            return;
        mPMA = null;
        mMat = value;
        MarkAsDirty();
    }

    private bool IsPremultiplied() => mPMA ??= GetMaterial()?.Shader.Name.Contains("Premultiplied") ?? false;
}
