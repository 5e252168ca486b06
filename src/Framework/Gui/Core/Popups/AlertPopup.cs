namespace Gloamcraft.Framework;

/// <summary>The standard dialog with a title, a message, a picture and up to three buttons. It reports one answer.</summary>
public partial class AlertPopup : Popup
{
    /// <summary>The total space above and below the message.</summary>
    private const float RoomAroundMessage = 40f;

    [Authored] private NLabel? messageLabel;
    [Authored] private NGroup? leftGroup;
    [Authored] private NGroup? rightGroup;
    [Authored] private NGroup? contentHolder;

    /// <summary>The sprite of the confirm button when it ends or leaves something.</summary>
    [Authored] private string? farewellSprite;

    protected Action<PopupButtonType>? onUserButtonClick;
    private NComponent? imageComponent;

    /// <summary>The height of the template.</summary>
    private Dimension? fullHeight;

    public NLabel MessageLabel => messageLabel!;

    /// <summary>The flexible spacers beside the buttons.</summary>
    public NGroup LeftGroup => leftGroup!;
    public NGroup RightGroup => rightGroup!;

    /// <summary>Returns null when the skin has no template.</summary>
    public static AlertPopup? Show(AlertPopupInfo info, Action<PopupButtonType>? onUserButtonClick = null)
    {
        var skin = SkinSettings.Instance;
        var path = string.IsNullOrWhiteSpace(info.ImageURL) ? skin.AlertPopupPath : skin.AlertPopupWithImagePath;
        if (string.IsNullOrWhiteSpace(path))
        {
            EngineLog.Error($"Alert Popup Prefab path not set. Error message => \n{info.Title} : {info.Message}");
            return null;
        }
        if (GuiUtil.InstantiatePopup<AlertPopup>(path) is not { } popup)
        {
            EngineLog.Error($"There is no alert popup at {path}. Error message => \n{info.Title} : {info.Message}");
            return null;
        }
        try
        {
            popup.Fill(info);
        }
        catch
        {
            // An incomplete dialog could not be closed by the player.
            popup.SceneObject.Destroy();
            throw;
        }
        popup.onUserButtonClick = onUserButtonClick;
        popup.DisplayPopup();
        return popup;
    }

    /// <summary>Shows the skin's default alert with the given message.</summary>
    public static AlertPopup? Show(string message, Action<PopupButtonType>? onUserButtonClick = null) =>
        Show(SkinSettings.Instance.DefaultOkAlertPopupInfo with { Message = message }, onUserButtonClick);

    /// <summary>Widens a button whose text doesn't fit.</summary>
    public static void ExpandButtonIfNeeded(NGroup button)
    {
        var needed = button.MainLabel!.Label!.PrintedTextSize.x + button.ContentPaddingLeft + button.ContentPaddingRight;
        if (button.Width < needed)
            button.Width = needed;
    }

    /// <summary>Shrinks the dialog to the height of its message. The template is high enough for a long one.</summary>
    protected void FitMessage()
    {
        fullHeight ??= MyComponent.Height;
        MyComponent.Height = fullHeight.Value;
        var spare = MessageLabel.Height - MessageLabel.Label!.PrintedTextSize.y - RoomAroundMessage;
        if (spare > 0f)
            MyComponent.Height -= spare;
        MyComponent.Parent?.ForceResize();
    }

    protected override void OnClose()
    {
        base.OnClose();
        Report(PopupButtonType.Close);
    }

    protected override void OnCancelClicked() => Answer(base.OnCancelClicked, PopupButtonType.Cancel);

    protected override void OnConfirmClicked() => Answer(base.OnConfirmClicked, PopupButtonType.Confirm);

    private void Answer(Action sounds, PopupButtonType answer)
    {
        IsLeaving = true;
        try
        {
            sounds();
            Report(answer);
        }
        finally
        {
            Dispose(animated: true);
        }
    }

    /// <summary>Reports the answer only once, because the callback may close the dialog.</summary>
    private void Report(PopupButtonType answer)
    {
        var callback = onUserButtonClick;
        onUserButtonClick = null;
        callback?.Invoke(answer);
    }

    private void Fill(AlertPopupInfo info)
    {
        if (!string.IsNullOrWhiteSpace(info.ImageURL))
            AddImage(info);
        Write(TitleLabel!, info.Title);
        Write(MessageLabel, info.Message);
        MyComponent.CloseButtonVisible = info.CloseVisible;
        EnterConfirms = !info.ConfirmIsFarewell;
        FillButton(ConfirmButton!, info.ConfirmButtonVisible, info.ConfirmButtonString);
        if (info.ConfirmIsFarewell && ConfirmButton!.Background?.Sprite is { } face)
            face.SpriteName = farewellSprite;
        FillButton(CancelButton!, info.CancelButtonVisible, info.CancelButtonString);
        if (info.ButtonGroupAlignment == AlertPopupInfo.ButtonAlignment.Right)
            RightGroup.IncludeInLayout = false;
        else if (info.ButtonGroupAlignment == AlertPopupInfo.ButtonAlignment.Left)
            LeftGroup.IncludeInLayout = false;
        LeftGroup.Parent!.ForceResize();
        MessageLabel.Label!.pivot = info.MessageAlignment;
        if (imageComponent == null)
            FitScreen(FitMessage);
    }

    private static void Write(NLabel label, string text)
    {
        // A localized label would replace the text by its own.
        if (label is NLocalizedLabel localized)
            localized.LocalizationMethod = () => text;
        else
            label.Label!.Text = text;
    }

    private static void FillButton(NGroup button, bool visible, string? text)
    {
        if (!visible || string.IsNullOrWhiteSpace(text))
        {
            button.VisibleEnabledAndIncludeInLayout = false;
            return;
        }
        Write(button.MainLabel!, text);
        ExpandButtonIfNeeded(button);
    }

    private void AddImage(AlertPopupInfo info)
    {
        var holder = contentHolder!;
        if (info.ImageAtlas.Alive())
        {
            imageComponent = holder.SceneObject.AddChild<NComponent>();
            var sprite = imageComponent.SetWidget<UISprite>()!;
            sprite.SetAtlas(info.ImageAtlas);
            sprite.SpriteName = info.ImageURL!;
        }
        else
        {
            var external = holder.SceneObject.AddChild<NExternalImage>();
            external.ImageUrl = info.ImageURL;
            imageComponent = external;
        }
        var image = imageComponent.Image!;
        image.AspectRatioConstraint = UIImageWidget.AspectRatioConstraints.AspectFit;
        image.pivot = info.ImageAlignment;
        imageComponent.SceneObject.Name = "000_Image";
        var settings = imageComponent.AddSettings<NRelativeSettings>();
        settings.Width.SetRelative(1f);
        settings.Height.SetRelative(1f);
        holder.ForceResize();
    }
}
