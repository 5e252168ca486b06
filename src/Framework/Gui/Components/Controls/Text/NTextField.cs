using System.Text;

namespace Gloamcraft.Framework;

/// <summary>The layout of the on-screen keyboard.</summary>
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
/// A text field for one line. While it has the focus, it owns the keyboard, and reads and filters the typed text in each frame.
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

    /// <summary>The keyboard's text when it was last compared with the field's. If it has changed, something was typed.</summary>
    private static string? lastKeyboardText;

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

    /// <summary>
    /// The text, shortened to the maximum length. Every assignment raises an event, even if the text is the same.
    /// </summary>
    public string? Text
    {
        get => text;
        set
        {
            text = maximumNumberOfCharacters > 0 ? value?.Shorten(maximumNumberOfCharacters) : value;
            RefreshDisplay();
            Dispatch(TextInputEvents.OnTextChanged, new TextChangedArgs(this, text ?? "", true, true));
        }
    }

    public NComponent? Cursor { get => cursorSprite.OrNull(); set => cursorSprite = value; }

    /// <summary>Says which typed characters are accepted.</summary>
    public StringValidator.InputFilter InputFilter { get => inputFilter; set => inputFilter = value; }

    /// <summary>Further restricts the typed characters.</summary>
    public Func<char, bool>? CharacterFilter { get; set; }
    public bool SubmitTextOnFocusLost { get => submitTextOnFocusLost; set => submitTextOnFocusLost = value; }

    /// <summary>Checks the text. An invalid text is submitted too, but the event says that it is invalid.</summary>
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

    /// <summary>0 means that there is no limit.</summary>
    public int MaximumNumberOfCharacters { get => maximumNumberOfCharacters; set => maximumNumberOfCharacters = value; }
    public TouchKeyboardTypes TouchKeyboardType { get => touchKeyboardType; set => touchKeyboardType = value; }
    public bool HideKeyboardInput { get => hideKeyboardInput; set => hideKeyboardInput = value; }

    /// <summary>Whether the keyboard opens with the current text.</summary>
    public bool AddTextInKeyboardInput { get => addTextInKeyboardInput; set => addTextInKeyboardInput = value; }

    /// <summary>Whether the field gets the focus when the pointer is released instead of when it is pressed.</summary>
    public bool ShowKeyboardOnRelease { get => showKeyboardOnRelease; set => showKeyboardOnRelease = value; }
    public bool InputIsValid => validationMethod?.Invoke(text ?? "") ?? true;
    public UILabel? MainLabelWidget => MainLabel?.Label;
    public float MaxHeight => ignoreLabelHeight ? int.MaxValue : MainLabel?.Height ?? 0f;

    public static OnScreenKeyboardType GetSystemTouchType(TouchKeyboardTypes type) =>
        Enum.IsDefined(type) ? (OnScreenKeyboardType)type : OnScreenKeyboardType.Default;

    /// <summary>Closes the keyboard without raising an event.</summary>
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
        // The player's text must not be interpreted as markup.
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
        // The keyboard may have closed in the meantime.
        if (inFocus)
            ShowEditing();
    }

    protected override void EngineDestroy()
    {
        if (inFocus)
            CloseKeyboard();
        base.EngineDestroy();
    }

    private static void Fill(NLayoutSettings place, float sides)
    {
        place.LeftOffset.SetAbsolute(sides);
        place.RightOffset.SetAbsolute(sides);
        place.TopOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(0f);
    }
}
