namespace Gloamcraft.Client;

/// <summary>The chat with the support desk.</summary>
public sealed class HelpshiftPopup : Popup
{
    private const string Path = "UIPrefabs/Helpshift/HelpshiftPopup";
    private const float ScrollSeconds = 0.1f;

    /// <summary>
    /// There are no notifications about new messages on a desktop. The support desk is therefore asked when the popup opens,
    /// and this number of seconds after each sent message.
    /// </summary>
    private const float SecondsUntilCheck = 2;

    [Authored(Required = true)] private HelpshiftChatMessagesList messageList;
    [Authored(Required = true)] private NTextField textInput;
    [Authored(Required = true)] private NComponent sendButon, faqButton, enterTextLabel;
    [Authored(Required = true)] private NGroup noMessagesLabel;
    [Authored(Required = true)] private NLocalizedLabel logLabel;
    [Authored(Required = true)] private SpinnerZl spinner;
    [Authored(Required = true)] private WebViewController webViewController;

    private static HelpshiftModel Model => HelpshiftModel.Instance;
    private static string? FaqUrl => OptionalModulesSettingsZL.Instance?.FaqURL;
    private bool IsBlank => string.IsNullOrWhiteSpace(textInput.Text);

    /// <summary>Only one message is sent at a time, because two at once would create two tickets.</summary>
    private bool CanSend => !IsBlank && !Model.IsSending;

    public static HelpshiftPopup Show() => new MenuScope().Backdrop().HideHeader().Open<HelpshiftPopup>(Path);

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(sendButon, "UI_SETTINGS_CHAT_SEND", OnSendClicked);
        this.OnButton(faqButton, "UI_SETTINGS_CHAT_FAQ", () => webViewController.Initialize(FaqUrl!, null));
        SafeSubscribe(Model, HelpshiftModel.ModelUpdated, RefreshMessageList);
        SafeSubscribe(Model, HelpshiftModel.ModelUpdated, RefreshText);
        SafeSubscribe(FreshDesk.Instance, FreshDesk.MessageSent, OnMessageSent);
        SafeSubscribe(textInput, TextInputEvents.OnFocus, RefreshInput);
        SafeSubscribe(textInput, TextInputEvents.OnTextChanged, RefreshInput);
        SafeSubscribe(textInput, TextInputEvents.OnTextSubmitted, LeaveInput);
        SafeSubscribe(textInput, TextInputEvents.OnTextInputCancelled, LeaveInput);
        textInput.Entered += OnSendClicked;

        faqButton.VisibleAndEnabled = IPages.IsWebPage(FaqUrl);
        logLabel.LocalizationMethod = () => LogFile.ShownPath is { } path ? NLocalization.Get("helpshift_log", [path]) : "";
        RefreshText();
        if (ServerAddresses.IsServerInside)
            noMessagesLabel.MainLabelAsLocalizedLabel!.KeyTemplate = "helpshift_no_messages_inside";
        if (!FreshDesk.IsOffered)
        {
            ExplainMissingDesk();
            return;
        }

        spinner.Show();
        Model.InitializeAPI();
        if (!Model.MessagesFetched)
            return;

        RefreshMessageList();
        Model.CheckForMessages();
    }

    protected override void PopupShown()
    {
        base.PopupShown();
        if (textInput.Visible)
            textInput.TakeFocus();
    }

    protected override void OnClose()
    {
        base.OnClose();
        Model.CheckIfShouldSendRatings();
    }

    protected override void OnClosePressed() => AudioSystem.PostEvent("UI_NAV_BUTTON_BACK_PRESS");

    protected override void OnCloseClicked() => AudioSystem.PostEvent("UI_NAV_BUTTON_BACK_RELEASE");

    private void ExplainMissingDesk()
    {
        textInput.VisibleAndEnabled = sendButon.VisibleAndEnabled = false;
        noMessagesLabel.Visible = true;
        noMessagesLabel.MainLabelAsLocalizedLabel!.KeyTemplate = "helpshift_no_desk";
    }

    private void RefreshMessageList()
    {
        spinner.Hide();
        noMessagesLabel.Visible = Model.Messages.Count == 0;
        messageList.DataProvider = Model.Messages;
        messageList.FocusOnIndex(Model.Messages.Count - 1, duration: ScrollSeconds);
    }

    private void RefreshInput()
    {
        sendButon.Enabled = CanSend;
        enterTextLabel.Visible = IsBlank && !textInput.InFocus;
    }

    private void LeaveInput()
    {
        textInput.InFocus = false;
        RefreshInput();
    }

    private void OnSendClicked()
    {
        if (!CanSend)
            return;

        LeaveInput();
        var text = textInput.Text!;
        textInput.Text = "";
        Model.Send(text);
    }

    private void OnMessageSent() => InvokeAfterSeconds(SecondsUntilCheck, () => Model.CheckForMessages());

    /// <summary>If a message could not be sent, it is put back into the field.</summary>
    private void RefreshText()
    {
        RefreshInput();
        if (Model.TakeReturnedText() is not { } failed)
            return;

        LeaveInput();
        textInput.Text = IsBlank ? failed : $"{failed} {textInput.Text}";
    }
}
