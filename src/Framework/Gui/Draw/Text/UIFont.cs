namespace Gloamcraft.Framework;

/// <summary>
/// Measures, wraps and prints texts with a dynamic font, in whole pixels. It can stand for other fonts in other languages;
/// then they do the work.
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

    /// <summary>Fonts of single languages, in order of preference.</summary>
    public IReadOnlyList<UIFontStrategy> FontStrategies => fontStrategies;

    public bool isValid => mDynamicFont.Alive();

    /// <summary>What the current language is written with instead; null for this font itself.</summary>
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

    /// <summary>The font at the end of all replacements.</summary>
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

    /// <summary>Used where no strategy fits. The font itself counts as none.</summary>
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

    /// <summary>A material of one's own draws with the dynamic font's texture.</summary>
    public Material? material
    {
        get => Actual.GetMaterial();
        set => Actual.SetMaterial(value);
    }

    public bool premultipliedAlpha => Actual.IsPremultiplied();

    public Texture? texture => material?.MainTexture;

    public Texture? dynamicTexture => dynamicFont?.Material.MainTexture;

    /// <summary>Follows the player's language from now on.</summary>
    public void InitFont() => NLocalization.Instance.Subscribe(NLocalization.LanguageChanged, OnLanguageChanged);

    /// <summary>All labels in this font, or in a related one, are laid out anew.</summary>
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

    /// <summary>Takes the place of the last one for the same language.</summary>
    public void AddFontStrategy(UIFontStrategy strategy)
    {
        var index = fontStrategies.FindLastIndex(known => known.LanguageInfoCode == strategy.LanguageInfoCode);
        if (index < 0)
            fontStrategies.Add(strategy);
        else
            fontStrategies[index] = strategy;
    }

    public bool HasFontStrategy(string code) => fontStrategies.Exists(strategy => strategy.LanguageInfoCode == code);

    /// <summary>The font that can write the text, or most of it.</summary>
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

        // True when nothing better can come.
        bool IsBetter(UIFont? candidate)
        {
            AllGlyphsExistInFont(candidate, text, fontSize, fontStyle, out var missing);
            if (missing >= fewest)
                return false;
            (best, fewest) = (candidate, missing);
            return missing == 0;
        }
    }

    /// <summary>Characters without a picture count as missing; blanks and placeholders don't.</summary>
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
            if (!dynamicFont.Glyph(text[i], fontSize, fontStyle, out var glyph) || glyph is { GlyphWidth: 0, GlyphHeight: 0 })
                missing++;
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
