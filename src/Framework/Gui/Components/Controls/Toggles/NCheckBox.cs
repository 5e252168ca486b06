/*
 * Keeps one boolean and shows it through the visibility of a sign. Which parts can be clicked
 * depends on ClickMode, but their clicks arrive at one handler, OnClick, which flips IsChecked.
 * That setter updates the sign and then dispatches StateChanged, whether a click or other code
 * made the change. CreateContent builds a holder with the sign and its background, followed by a
 * label, and OnStart applies the stored state and click mode to these parts.
 */
namespace Gloamcraft.Framework;

/// <summary>A check box with a label. A click toggles the check sign.</summary>
public class NCheckBox : NGroup
{
    public enum CheckBoxClickMode
    {
        EntireComponent = 0,
        SignOnly = 1,
        SignAndLabel = 2,

        /// <summary>The owner of the check box decides what can be clicked.</summary>
        Custom = 3,
    }

    public const string CheckBoxName = "CheckBox";
    public const string CheckmarkHolderName = "CheckmarkHolder";
    public const string CheckmarkSignName = "CheckmarkSign";
    public const string CheckmarkBackgroundName = "CheckmarkBackground";
    public const string LabelName = "Label";
    public const float InitialWidth = 150f;
    public const float InitialHeight = 30f;
    public const string CheckmarkSpriteName = "X";
    public const string CheckmarkHolderSpriteName = "Dark";
    public const string LabelText = " Checkbox";
    public const float CheckmarkSize = 30f;
    public const float CheckBoxLabelWidth = 150f;
    public const float CheckmarkSignRelativeBorder = 0.1f;
    public const float CheckBoxLabelHeight = 32f;

    public static readonly EventType StateChanged = EventManager.CreateEventType("Checkbox State Change");

    [Authored] private NGroup? checkmarkHolder;
    [Authored] private NComponent? checkmarkSign;
    [Authored] private bool isChecked;
    [Authored] private CheckBoxClickMode clickMode = CheckBoxClickMode.Custom;

    public NGroup? CheckmarkHolder { get => checkmarkHolder.OrNull(); set => checkmarkHolder = value; }
    public NComponent? CheckmarkSign { get => checkmarkSign.OrNull(); set => checkmarkSign = value; }

    /// <summary>
    /// An equal value raises no event. The field and the sign are updated before the event, so a
    /// handler that reads IsChecked already gets the new state.
    /// </summary>
    public bool IsChecked
    {
        get => isChecked;
        set
        {
            if (value == isChecked)
                return;
            isChecked = value;
            ShowState();
            Dispatch(StateChanged, new StateChangedArgs(this, value));
        }
    }

    /// <summary>
    /// Changing to Custom makes the group, the holder and the label unclickable, so the owner must
    /// make its own choice after this assignment.
    /// </summary>
    public CheckBoxClickMode ClickMode
    {
        get => clickMode;
        set
        {
            if (value == clickMode)
                return;
            clickMode = value;
            UpdateClickability();
        }
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        // The events of all parts bubble up to this component.
        Subscribe(MouseEvents.OnClick, OnClick);
    }

    protected override void OnStart()
    {
        base.OnStart();
        ShowState();
        // In Custom mode UpdateClickability would clear all three flags and so undo what the owner
        // may have set before the start.
        if (clickMode != CheckBoxClickMode.Custom)
            UpdateClickability();
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        checkmarkHolder = GuiUtil.InstantiateNComponent<NGroup>(this, CheckmarkHolderName);
        checkmarkHolder.SetLayout<NAbsoluteLayout>();
        checkmarkHolder.AddSettings<NRelativeSettings>();

        checkmarkSign = GuiUtil.InstantiateNComponentWithWidget<UISprite>(checkmarkHolder, CheckmarkSignName);
        checkmarkSign.Sprite!.SpriteName = CheckmarkSpriteName;
        var place = checkmarkSign.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetRelative(CheckmarkSignRelativeBorder);
        place.RightOffset.SetRelative(CheckmarkSignRelativeBorder);
        place.TopOffset.SetRelative(CheckmarkSignRelativeBorder);
        place.BottomOffset.SetRelative(CheckmarkSignRelativeBorder);

        var behind = GuiUtil.InstantiateNComponentWithWidget<UISprite>(checkmarkHolder, CheckmarkBackgroundName);
        behind.Sprite!.SpriteType = UIImageWidget.Type.Sliced;
        behind.Sprite.SpriteName = CheckmarkHolderSpriteName;
        place = behind.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetAbsolute(0f);
        place.RightOffset.SetAbsolute(0f);
        place.TopOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(0f);
        // The sign was created before its background, so its depth is set only once both exist.
        checkmarkSign.Sprite.depth = GuiUtil.GetSensibleDepthFor(checkmarkSign);
        checkmarkHolder.Resize(CheckmarkSize, CheckmarkSize);

        var label = GuiUtil.InstantiateNComponent<NLabel>(this, LabelName);
        label.Resize(CheckBoxLabelWidth, CheckBoxLabelHeight);
        label.Label!.Text = LabelText;
        label.AddSettings<NRelativeSettings>().Width.SetRelative(1f);
        MainLabel = label;
        SetLayout<NHorizontalLayout>().VerticalAlignOfChildren = NLayout.VerticalAlignType.Center;
        // The setters skip equal values, but a new component starts with false and Custom, so both
        // assignments take effect: the sign is shown, StateChanged is dispatched, and the whole
        // group becomes clickable.
        IsChecked = true;
        ClickMode = CheckBoxClickMode.EntireComponent;
        Resize(InitialWidth, InitialHeight);
    }

    private void ShowState()
    {
        if (CheckmarkSign is { } sign)
            sign.VisibleAndEnabled = isChecked;
    }

    /// <summary>
    /// In SignAndLabel mode, for example, the group gets false while the holder and the label get
    /// true.
    /// </summary>
    private void UpdateClickability()
    {
        Clickable = clickMode == CheckBoxClickMode.EntireComponent;
        if (CheckmarkHolder is { } holder)
            holder.Clickable = clickMode is CheckBoxClickMode.SignOnly or CheckBoxClickMode.SignAndLabel;
        if (MainLabel is { } label)
            label.Clickable = clickMode == CheckBoxClickMode.SignAndLabel;
    }

    private void OnClick()
    {
        // Clicks are ignored while the component is disabled, but code can still set IsChecked.
        if (EngineEnabled)
            IsChecked = !isChecked;
    }

    /// <summary>
    /// Changing IsChecked here doesn't change the check box, which took its new value before the
    /// event.
    /// </summary>
    public class StateChangedArgs(IEventDispatcher? target, bool isChecked) : EventArgs(target, true, true)
    {
        public bool IsChecked { get; set; } = isChecked;
    }
}
