namespace Gloamcraft.Client;

/// <summary>Asks a new player for a name. The popup closes only when a name has been saved.</summary>
public sealed class EditNamePopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/EditName/EditNamePopup";

    [Authored(Required = true)] private NTextField userNameInput;
    [Authored(Required = true)] private NGroup buttonGroup;

    private Action? onUsernameSaved;
    private string prompt = "";

    public static EditNamePopup Show(Action? onClose) =>
        new MenuScope().Backdrop().HideHeader().Open<EditNamePopup>(TemplatePath, popup => popup.Initialize(onClose));

    public override void PerformDefaultAction()
    {
    }

    /// <summary>
    /// The field gets the focus immediately, except if it contains a suggested name, which typing would replace.
    /// </summary>
    protected override void PopupShown()
    {
        base.PopupShown();
        if (userNameInput.Text == prompt)
            userNameInput.TakeFocus();
    }

    protected override void OnClose()
    {
        base.OnClose();
        PointDownHint.HideCustom();
    }

    private void Initialize(Action? onUsernameSavedCallback)
    {
        onUsernameSaved = onUsernameSavedCallback;
        prompt = EditNameUtils.InitNameInput(userNameInput);
        SafeSubscribe(buttonGroup, MouseEvents.OnPress, AudioUtil.OnGenericButtonPress);
        SafeSubscribe(buttonGroup, MouseEvents.OnClick, Save);
        userNameInput.Entered += () =>
        {
            if (!buttonGroup.Enabled)
                return;
            if (userNameInput.Text == prompt)
                userNameInput.TakeFocus();
            else
                Save();
        };
        SafeSubscribe(userNameInput, TextInputEvents.OnFocus, () => EditNameUtils.OnInputInFocus(userNameInput, prompt));
        SafeSubscribe(userNameInput, TextInputEvents.OnTextSubmitted, () =>
            EditNameUtils.OnInputSubmitted(userNameInput, prompt));
        EditNameUtils.Restrict(userNameInput);
        userNameInput.AddTextInKeyboardInput = false;
    }

    private void Save() => EditNameUtils.CheckAndSaveUsername(userNameInput, prompt, buttonGroup, OnSaved);

    private void OnSaved()
    {
        UserPlayerPrefs.UserNameUpdated.SetInt(1);
        TutorialsModel.Instance.MarkTutorialFinished(TutorialType.EditNameTutorial, sendToServer: true);
        onUsernameSaved?.Invoke();
        Close(forceClose: true);
    }
}
