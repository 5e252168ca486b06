/*
 * Tells the GUI toolkit which templates to load, by paths relative to the program's resources. The
 * constants name the built-in templates and serve as starting values of the path properties, which
 * a subclass or a settings document can replace one by one. The label parameters and the default
 * alert are values rather than paths.
 */
namespace Gloamcraft.Framework;

/// <summary>The appearance of a label that rises when the player gains something.</summary>
public struct DingLabelParameters(Color32 color, int fontSize, float animationDuration, Dimension animationOffset)
{
    /// <summary>
    /// As this is a struct, SettingsDocument starts from a zeroed value and not from the
    /// constructor. A key that is left out of its section therefore ends up as 0, not as the
    /// default in SkinSettings.
    /// </summary>
    public Color32 Color = color;
    public int FontSize = fontSize;
    public float AnimationDuration = animationDuration;
    public Dimension AnimationOffset = animationOffset;
}

/// <summary>Resource paths of the GUI toolkit's templates. A part whose path is blank isn't created.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class SkinSettings : NSettings<SkinSettings>
{
    public const string UtilsToastSkinPath = "SkinPrefabs/ToastDefaultSkin";
    public const string UtilsTooltipDefaultSkinPath = "SkinPrefabs/TooltipOverlayDefaultSkin";
    public const string DummyUtilSpinnerPath = "DummyUtilSpinner";
    public const string DefaultUtilAlertPopupPath = "Popups/DefaultUtilAlertPopup";
    public const string UtilsDefaultDropDownMenuRendererPath = "Renderers/DropDownButtonRenderer";
    public const string UtilsDefaultListPickerRendererPath = "Renderers/PickerRenderer";
    public const string UtilsTextLineRendererPath = "Renderers/PlainTextLineRenderer";

    private AlertPopupInfo? defaultOkAlertPopupInfo;

    public string ToastPath { get; protected set; } = UtilsToastSkinPath;
    public string DefaultSpinnerPath { get; protected set; } = DummyUtilSpinnerPath;
    public string? PopupForDropDownPath { get; protected set; }
    public string? NativePaymentProviderOffersPopupPath { get; protected set; }
    public string AlertPopupPath { get; protected set; } = DefaultUtilAlertPopupPath;
    /// <summary>
    /// Starts with the same template as AlertPopupPath but is independent of it, so replacing one
    /// path leaves the other as it was.
    /// </summary>
    public string AlertPopupWithImagePath { get; protected set; } = DefaultUtilAlertPopupPath;
    public string? BackgroundDisablerPath { get; protected set; }
    public string DefaultDropDownMenuRendererPath { get; protected set; } = UtilsDefaultDropDownMenuRendererPath;
    public string DefaultListPickerRendererPath { get; protected set; } = UtilsDefaultListPickerRendererPath;
    public string TextLineRenderePath { get; protected set; } = UtilsTextLineRendererPath;
    public string? WebViewPopupPath { get; protected set; }

    /// <summary>As a fraction of the screen's height.</summary>
    public float ToastVerticalPositionRelativeToScreen { get; protected set; } = 0.85f;
    public DingLabelParameters DefaultDingLabelParameters { get; protected set; } =
        new(Color32.White, 18, 2.5f, new Dimension(100f, 10f));

    /// <summary>The settings of an alert for which only a message is given.</summary>
    public virtual AlertPopupInfo DefaultOkAlertPopupInfo
    {
        // The fallback is looked up on each read and isn't stored. Assigning null therefore
        // returns to AlertPopupInfo.OkPopup.
        get => defaultOkAlertPopupInfo ?? AlertPopupInfo.OkPopup;
        protected set => defaultOkAlertPopupInfo = value;
    }

    public string? HintOverlayPath { get; protected set; }
    public string? TooltipOverlayPath { get; protected set; } = UtilsTooltipDefaultSkinPath;
}
