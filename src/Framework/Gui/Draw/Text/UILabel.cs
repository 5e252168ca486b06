/*
 * Binds a label to its font and decides when its text must be processed again. On awakening,
 * InitFont settles the size and name and assigns the font through Font, whose setter moves the
 * texture subscription to the new dynamic font and requests the text. Changes end in
 * MarkAsChanged, which only notifies the panel and sets flags. Reading the corners forces the
 * pending processing. A rebuild of the font texture leads back to the same request and the same
 * flags.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Draws a text. If the text doesn't fit, it can be wrapped, compressed, printed smaller, shortened or replaced. This is
/// calculated when the result is first needed.
/// </summary>
public partial class UILabel : UIWidget
{
    public enum Case
    {
        Unspecified = 0,
        TitleCapitalization = 1,
        Uppercase = 2,
        Lowercase = 3,
    }

    public enum Effect
    {
        None = 0,
        Shadow = 1,
        Outline = 2,
    }

    public const float HorizontalCompressionStep = 0.05f;
    public const string ThreeDots = "...";
    public const string TwoDotsAndColon = "..:";
    public const char ColonSign = ':';

    public static readonly EventType TextProcessingFinished = EventManager.CreateEventType();

    private static readonly EventArgs EmptyArgs = new(null, false, false);

    /// <summary>The font size in old templates. It is converted to the relative size once.</summary>
    [Authored] private Dimension fontSize = new(float.NegativeInfinity);
    [Authored] private string fontName = "Base Font";
    private UIFont? uiFont;
    private Font? currentDynamicFont;
    private bool? mPremultiply;

    public UILabel() => mDepth = 100;

    public UIFont? Font
    {
        get => uiFont;
        set
        {
            if (ReferenceEquals(value, uiFont))
                return;
            // Comes before currentDynamicFont is overwritten. Later the old font could no longer
            // be reached and would keep calling this label.
            SubscribeToRebuild(false);
            uiFont = value;
            // The cached answer belongs to the old font's material.
            mPremultiply = null;
            if (value.Alive() && value.isValid)
            {
                currentDynamicFont = value.dynamicFont;
                SubscribeToRebuild(true);
                value.Request(mText, FontSizeInActualPixles, fontStyle);
            }
            MarkAsChanged(true);
            DrawCall = null;
        }
    }

    /// <summary>The name under which the font settings find the font.</summary>
    public string FontName
    {
        get => fontName;
        set
        {
            if (value == fontName)
                return;
            Font = FontSettings.Instance.GetFont(value);
            fontName = value;
            // The setter of Font has only dropped the label's own draw call. A panel that already
            // draws this component must rebuild and sort as well.
            if (!MyComponentExists || MyComponent.PanelThatDrawsMe is not { } drawing)
                return;
            drawing.rebuildPanel = true;
            drawing.needToSort = true;
        }
    }

    public override Material? material
    {
        get => uiFont.OrNull()?.material;
        set => throw new NotImplementedException(GetType().Name + " has no material setter");
    }

    /// <summary>
    /// Looks for the word in the shader's name once and keeps the answer until Font changes. A
    /// missing font or material gives false, which is cached too.
    /// </summary>
    public bool IsPremultipliedAlpha =>
        mPremultiply ??= uiFont.OrNull()?.material?.Shader.Name.Contains("Premultiplied") ?? false;

    /// <summary>Also shows or hides the components in the text's gaps.</summary>
    public override bool IsVisible
    {
        get => base.IsVisible;
        set
        {
            // Compares with the old state, so it has to precede the base setter.
            if (value != isVisible)
                ForEachContent(content => content.VisibleAndEnabled = value);
            base.IsVisible = value;
        }
    }

    public override Vector3[] localCorners
    {
        get
        {
            ProcessTextImmediately();
            return base.localCorners;
        }
    }

    public override Vector3[] worldCorners
    {
        get
        {
            ProcessTextImmediately();
            return base.worldCorners;
        }
    }

    public override void MarkAsChanged(bool geometryChanged)
    {
        if (panel.Alive())
            panel.LabelChanged(this);
        // Combined with |=, so that a call with false can't cancel processing that is still
        // pending.
        mShouldBeProcessed |= geometryChanged;
        geometryDirty |= geometryChanged;
    }

    public void UpdatePlaceholdersAlpha(float alpha) => ForEachContent(content => content.Alpha = alpha);

    protected override void OnAwake()
    {
        base.OnAwake();
        InitFont();
    }

    protected override void OnAwakeEditMode()
    {
        base.OnAwakeEditMode();
        InitFont();
    }

    protected override void EngineEnable()
    {
        SubscribeToRebuild(true);
        base.EngineEnable();
    }

    protected override void EngineDisable()
    {
        SubscribeToRebuild(false);
        base.EngineDisable();
    }

    private void InitFont()
    {
        var settings = FontSettings.Instance;
        if (!float.IsNegativeInfinity(fontSize.NominalInSp))
        {
            // Rounds to a whole number first, then down to an allowed size: 17.6 becomes 18 before
            // the second step.
            originalFontSize = GuiUtil.RoundDownToClosestAllowedFontSize((int)MathF.Round(fontSize.NominalInSp));
            // Negative infinity marks the old size as converted. Otherwise the next call would
            // overwrite originalFontSize again.
            fontSize.NominalInSp = float.NegativeInfinity;
        }
        if (originalFontSize == 0)
            originalFontSize = settings.DefaultFontSize;
        var font = settings.GetFont(fontName);
        if (font == null)
        {
            // The name is replaced along with the font, so that FontName matches the font in use.
            fontName = settings.DefaultFontName;
            font = settings.GetFont(fontName);
        }
        Font = font;
    }

    private void SubscribeToRebuild(bool on)
    {
        if (!currentDynamicFont.Alive())
            return;
        if (on)
            currentDynamicFont.SubscribeOnTextureRebuild(UpdateLabelAfterTextureRebuild);
        else
            currentDynamicFont.UnsubscribeFromTextureRebuild(UpdateLabelAfterTextureRebuild);
    }

    /// <summary>
    /// A rebuild can move characters within the texture, which invalidates earlier texture
    /// coordinates. The text is therefore requested again before it is marked as changed.
    /// </summary>
    private void UpdateLabelAfterTextureRebuild()
    {
        if (uiFont.Alive() && uiFont.isValid)
        {
            uiFont.Request(mText, FontSizeInActualPixles, fontStyle);
            if (panel.Alive())
                panel.updatedThisFrame = false;
        }
        MarkAsChanged(true);
    }

    /// <summary>
    /// Reads the field, not Placeholders, which is null once usesPlaceholders is false. The setter
    /// of UsesPlaceholders relies on this to hide the contents after switching off.
    /// </summary>
    private void ForEachContent(Action<NComponent> action)
    {
        foreach (var placeholder in placeholders)
        {
            if (placeholder.Content.Alive())
                action(placeholder.Content);
        }
    }
}
