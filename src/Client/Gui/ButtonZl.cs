namespace Gloamcraft.Client;

/// <summary>The game's button. It has a background in one of several colours and shrinks slightly while it is pressed.</summary>
public partial class ButtonZl : NGroup
{
    public const string BlueSpriteName = "ui_btn_blue_regular";
    public const string YellowSpriteName = "ui_btn_yellow_regular";
    public const string YellowSpriteDisabled = "ui_btn_yellow_disabled";
    public const string GraySpriteName = "ui_btn_gray_reg";
    public const string GreenSpriteName = "ui_btn_green_reg";
    public const string GreenSpriteDisabled = "ui_btn_yellow_disabled";
    public const string DummySpriteName = "ui_btn_dummy";

    private const float PressedScale = 0.97f;
    private static readonly Color32 PressedTint = new(255, 255, 255, 30);

    /// <summary>
    /// Drawn over the text of a disabled dark button, because the change of the background alone is not visible enough.
    /// </summary>
    private static readonly Color32 DisabledTextTint = new(0x3C, 0x2A, 0x58, 140);

    /// <summary>On the grey background of a disabled button, the text always has this colour.</summary>
    private static readonly Color32 TextOnGrey = new(0xEC, 0xE6, 0xF4, 255);

    /// <summary>Whether the button changes its look while it is pressed.</summary>
    [Authored] public bool UseUiStateOverlay = true;

    private UISprite? sprite;
    private string? enabledSpriteName;
    private string? disabledSpriteName;

    public void SetBlue(bool active)
    {
        SetSkin(active ? BlueSpriteName : GraySpriteName, GraySpriteName, Color.White);
        if (MainLabel is { } label)
            label.Alpha = active ? 1f : 0.25f;
    }

    public void SetYellow(bool active) =>
        SetSkin(active ? YellowSpriteName : YellowSpriteDisabled, YellowSpriteDisabled, Color.Black);

    public void SetGray() => SetSkin(GraySpriteName, GraySpriteName, Color.White);

    public void SetGreen() => SetSkin(GreenSpriteName, GreenSpriteDisabled, Color.White);

    /// <summary>Shows an empty button without text.</summary>
    public void SetDummy()
    {
        SetSprites(DummySpriteName, DummySpriteName);
        if (MainLabel is { } label)
            label.Visible = false;
        CheckEnabled();
    }

    public void CheckEnabled()
    {
        if (MainLabel?.Label is { } label)
        {
            var shown = GlobalIsEnabled ? enabledSpriteName : disabledSpriteName;
            label.ColorOver = shown == YellowSpriteDisabled ? TextOnGrey
                : !GlobalIsEnabled && shown == GraySpriteName ? DisabledTextTint
                : default;
        }
        if (sprite.Alive() && enabledSpriteName != disabledSpriteName)
            sprite.SpriteName = GlobalIsEnabled ? enabledSpriteName : disabledSpriteName;
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        if (MainLabel == null)
            MainLabel = GetComponentInChildren<NLabel>(true);
        // The children are initialised later and are not part of the GUI tree yet, so inactive ones are included.
        sprite = GetComponentInChildren<UISprite>(true);
        if (!sprite.Alive())
            return;
        switch (sprite.SpriteName)
        {
            case BlueSpriteName:
                SetBlue(true);
                break;
            case YellowSpriteName:
                SetYellow(true);
                break;
            case GraySpriteName:
                SetGray();
                break;
            case GreenSpriteName:
                SetGreen();
                break;
            case DummySpriteName:
                SetDummy();
                break;
            default:
                enabledSpriteName = disabledSpriteName = sprite.SpriteName;
                break;
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        // This plays the sounds of the glow animation.
        if (buttonGlowAnimator.Alive())
            buttonGlowAnimator.SceneObject.AddComponentIfDoesntExist<AnimatorAudioEvent>();
        SafeSubscribe(this, UIStateChanged, OnUIStateChanged);
    }

    protected override void OnGlobalEnabledChanged()
    {
        base.OnGlobalEnabledChanged();
        OnUIStateChanged();
    }

    protected virtual void OnUIStateChanged()
    {
        if (!sprite.Alive() || !UseUiStateOverlay)
            return;
        CheckEnabled();
        ShowPress(sprite);
    }

    protected void ShowPress(UIWidget face)
    {
        var isDown = CurrentUIState == UIState.Down;
        face.ColorOver = isDown ? PressedTint : default;
        ScaleFromCenter(isDown ? PressedScale : 1f);
    }

    private void SetSkin(string regular, string disabled, Color textColor)
    {
        SetSprites(regular, disabled);
        if (MainLabel?.Label is { } label)
        {
            label.Color = textColor.GetWithAlpha(label.Color.a);
            label.EffectStyle = UILabel.Effect.Shadow;
            label.EffectColor = textColor == Color.Black ? Color.White : Color.Black;
            label.EffectDistance = new Vector2(0.3f, 1f);
        }

        CheckEnabled();
    }

    private void SetSprites(string regular, string disabled)
    {
        if (sprite.Alive())
            sprite.SpriteName = regular;
        enabledSpriteName = regular;
        disabledSpriteName = disabled;
    }
}
