using System.Text;

namespace Gloamcraft.Framework;

/// <summary>The layout of the on-screen keyboard that a field asks for.</summary>
public enum TouchKeyboardTypes
{
    Default = 0,
    ASCIICapable = 1,
    NumbersAndPunctuation = 2,
    URL = 3,
    NumberPad = 4,
    PhonePad = 5,
    NamePhonePad = 6,
    EmailAddress = 7,
}

/// <summary>
/// A single line of text that the player edits. While the field has the focus the one open keyboard belongs to it; each frame
/// its text is filtered and taken over.
/// </summary>
public partial class NTextField : NGroup
{
    public const string TextFieldName = "TextField";
    public const string CursorName = "Cursor";
    public const string BackgroundName = "Background";
    public const string LabelName = "Label";
    public const string BackgroundSpriteName = "TextFieldBackground";
    public const string CursorSpriteName = "White1x1";
    public const float initialWidth = 200f;
    public const float initialHeight = 50f;
    public const float InitialLabelMargins = 10f;
    public const float CursorHeightRatio = 0.6f;

    private static OnScreenKeyboard? touchKeyboard;

    [Authored] private string? text;
    [Authored] private NComponent? cursorSprite;
    [Authored] private StringValidator.InputFilter inputFilter;
    [Authored] private bool submitTextOnFocusLost = true;
    private Func<string, bool>? validationMethod;
    private bool inFocus;
    [Authored] private int maximumNumberOfCharacters = 40;
    [Authored] private TouchKeyboardTypes touchKeyboardType;
    [Authored] private bool hideKeyboardInput;
    [Authored] private bool addTextInKeyboardInput = true;
    [Authored] private bool ignoreLabelHeight;
    [Authored] private bool showKeyboardOnRelease;
    private readonly StringBuilder newTextStringBuilder = new();

    /// <summary>Cut to the longest length. Listeners hear of every assignment, also of the same text.</summary>
    public string? Text
    {
        get => text;
        set
        {
            text = Shorten(value);
            RefreshDisplay();
            Dispatch(TextInputEvents.OnTextChanged, new TextChangedArgs(this, text ?? "", true, true));
        }
    }

    public NComponent? Cursor { get => cursorSprite.OrNull(); set => cursorSprite = value; }

    /// <summary>Which typed characters are kept.</summary>
    public StringValidator.InputFilter InputFilter { get => inputFilter; set => inputFilter = value; }
    public bool SubmitTextOnFocusLost { get => submitTextOnFocusLost; set => submitTextOnFocusLost = value; }

    /// <summary>An invalid text is submitted too, marked as such.</summary>
    public Func<string, bool>? ValidationMethod { get => validationMethod; set => validationMethod = value; }

    public bool InFocus
    {
        get => inFocus;
        set
        {
            if (value == inFocus)
                return;
            inFocus = value;
            OnFocusChanged();
        }
    }

    /// <summary>0 means any number.</summary>
    public int MaximumNumberOfCharacters { get => maximumNumberOfCharacters; set => maximumNumberOfCharacters = value; }
    public TouchKeyboardTypes TouchKeyboardType { get => touchKeyboardType; set => touchKeyboardType = value; }
    public bool HideKeyboardInput { get => hideKeyboardInput; set => hideKeyboardInput = value; }

    /// <summary>The keyboard opens with the present text.</summary>
    public bool AddTextInKeyboardInput { get => addTextInKeyboardInput; set => addTextInKeyboardInput = value; }

    /// <summary>The field takes the focus with the click, not with the press.</summary>
    public bool ShowKeyboardOnRelease { get => showKeyboardOnRelease; set => showKeyboardOnRelease = value; }
    public bool InputIsValid => validationMethod?.Invoke(text ?? "") ?? true;
    public UILabel? MainLabelWidget => MainLabel?.Label;
    public float MaxHeight => ignoreLabelHeight ? int.MaxValue : MainLabel?.Height ?? 0f;

    public static OnScreenKeyboardType GetSystemTouchType(TouchKeyboardTypes type) =>
        Enum.IsDefined(type) ? (OnScreenKeyboardType)type : OnScreenKeyboardType.Default;

    /// <summary>Without any event.</summary>
    public void ForceHideKeyboard() => CloseKeyboard();

    public void DispatchInputCancelledEvent() => Dispatch(TextInputEvents.OnTextInputCancelled, new EventArgs(this, true, true));

    protected override void CreateContent()
    {
        base.CreateContent();
        SetLayout<NAbsoluteLayout>();
        cursorSprite = GuiUtil.InstantiateNComponentWithWidget<UISprite>(this, CursorName);
        cursorSprite.Sprite!.SetAtlas(GuiSettings.Instance.CommonAtlas);
        cursorSprite.Sprite.SpriteName = CursorSpriteName;
        cursorSprite.Sprite.Color = Color.Black;
        cursorSprite.Sprite.depth = 0;
        cursorSprite.Width = 1f;
        cursorSprite.Z = -2f;
        var place = cursorSprite.AddSettings<NLayoutSettings>();
        place.TopOffset.SetRelative((1f - CursorHeightRatio) / 2f);
        place.BottomOffset.SetRelative((1f - CursorHeightRatio) / 2f);

        MainLabel = AddLine(LabelName, Color.Black);
        Resize(initialWidth, initialHeight);
        var behind = GuiUtil.InstantiateNComponentWithWidget<UISprite>(this, BackgroundName);
        behind.Sprite!.SpriteType = UIImageWidget.Type.Sliced;
        behind.Sprite.SpriteName = BackgroundSpriteName;
        behind.Sprite.depth--;
        behind.Clickable = true;
        Fill(behind.AddSettings<NLayoutSettings>(), 0f);
        Background = behind;
        Text = TextFieldName;
    }

    private protected NLabel AddLine(string name, Color color)
    {
        var line = GuiUtil.InstantiateNComponent<NLabel>(this, name);
        line.Label!.Color = color;
        line.Label.MaxLineCount = 1;
        Fill(line.AddSettings<NLayoutSettings>(), InitialLabelMargins);
        return line;
    }

    protected override void OnStart()
    {
        base.OnStart();
        // What players write is never read as markup.
        if (MainLabelWidget is { } label)
            label.SupportEncoding = false;
        RefreshDisplay();
        Cursor?.Visible = false;
        Subscribe(MouseEvents.OnFocusChange, OnFocus);
        if (showKeyboardOnRelease)
            Subscribe(MouseEvents.OnClick, () => ChangeFocus(true));
    }

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        if (!inFocus)
            return;
        FollowPointer();
        TakeKeyboardInput();
        // The keyboard may have ended the input.
        if (inFocus)
            ShowEditing();
    }

    protected override void EngineDestroy()
    {
        if (inFocus)
            CloseKeyboard();
        base.EngineDestroy();
    }

    private string? Shorten(string? value)
    {
        var length = maximumNumberOfCharacters;
        if (length <= 0 || value == null || value.Length <= length)
            return value;
        // Half a surrogate pair would reach others as garbage.
        return value[..(char.IsHighSurrogate(value[length - 1]) ? length - 1 : length)];
    }

    private static void Fill(NLayoutSettings place, float sides)
    {
        place.LeftOffset.SetAbsolute(sides);
        place.RightOffset.SetAbsolute(sides);
        place.TopOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(0f);
    }
}
