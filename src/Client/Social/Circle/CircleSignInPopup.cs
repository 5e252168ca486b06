namespace Gloamcraft.Client;

/// <summary>
/// The dialog for signing in to the friend circle. It shows errors itself and lets the player try again. If the player is not
/// logged in to the game yet, it restores an existing account: new names are not accepted, and the circle's word does not
/// change.
/// </summary>
public sealed class CircleSignInPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/Circle/CircleSignInPopup";

    [Authored(Required = true)] private NLocalizedLabel messageLabel;
    [Authored(Required = true)] private NTextField nameField, passwordField, repeatedField, wordField;
    [Authored(Required = true)] private CircleNote note;
    [Authored(Required = true)] private SettingsButtonComponent signInButton;

    private CircleSignIn? signIn;
    private FormFields? fields;

    /// <summary>A name that nobody uses yet, after the player has been told so.</summary>
    private string? newName;

    private static bool HasPlayedBefore => !LoginModel.Instance.IsLoggedIn;

    private string TypedName => (nameField.Text ?? "").Trim();
    private bool IsNew => newName != null && newName == TypedName;

    /// <summary>The login request gets an answer, however the dialog ends.</summary>
    public static CircleSignInPopup Show(CircleSignIn signIn)
    {
        var scope = new MenuScope().OnRelease(signIn.Cancel).HideHeader();
        // No backdrop is needed on the title screen.
        return (HasPlayedBefore ? scope : scope.Backdrop())
            .Open<CircleSignInPopup>(TemplatePath, popup => popup.Fill(signIn));
    }

    /// <summary>A click outside the popup must not discard the entered text.</summary>
    public override void PerformDefaultAction()
    {
    }

    protected override void PopupShown()
    {
        base.PopupShown();
        fields!.TakeFocus();
    }

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        fields?.FollowKeys();
    }

    private void Fill(CircleSignIn login)
    {
        signIn = login;
        fields = new FormFields(SignIn, nameField, passwordField, repeatedField, wordField);
        var kind = HasPlayedBefore ? "return" : "join";
        TitleLabelAsLocalizedLabel!.KeyTemplate = $"circle_{kind}_title";
        messageLabel.KeyTemplate =
            ServerAddresses.IsServerInside && !HasPlayedBefore ? "circle_join_message_inside" : $"circle_{kind}_message";
        signInButton.MainLabelAsLocalizedLabel!.KeyTemplate = $"circle_{kind}_button";
        nameField.CharacterFilter = StringValidator.IsNameCharacter;
        nameField.Text = login.Circle.Name is { Length: > 0 } known ? known
            : !HasPlayedBefore && UserPlayerPrefs.UserNameUpdated.IsStored ? UserModel.Instance.UserName : "";
        wordField.Text = HasPlayedBefore ? "" : login.Circle.ProposedWord;
        wordField.Parent!.VisibleEnabledAndIncludeInLayout = !HasPlayedBefore;
        AskForRepetition();
        SafeSubscribe(nameField, TextInputEvents.OnTextChanged, AskForRepetition);
        this.OnButton(signInButton, "UI_CIRCLE_SIGN_IN", SignIn);
        // In the menu, the header closes popups with the back key. The title screen has no header.
        if (HasPlayedBefore)
            SafeSubscribe(BackButtonNavigation.Instance, BackButtonNavigation.BackButtonClicked, () => Close());
    }

    /// <summary>A new password must be entered twice, because there is no way to reset a mistyped one.</summary>
    private void AskForRepetition()
    {
        var row = repeatedField.Parent!;
        if (row.Visible != IsNew)
            note.Clear();
        row.VisibleEnabledAndIncludeInLayout = IsNew;
        row.Parent!.ForceResize();
    }

    private void SignIn()
    {
        if (IsNew && repeatedField.Text != passwordField.Text)
        {
            note.Refuse("circle_error_repetition");
            return;
        }
        note.Clear();
        signInButton.ShowSpinner();
        signIn!.Try(TypedName, passwordField.Text ?? "", wordField.Text ?? "", IsNew, OnAnswer);
    }

    private void OnAnswer(CircleAnswer answer)
    {
        if (!this.Alive())
            return;
        signInButton.HideSpinner();
        if (answer == CircleAnswer.Done)
        {
            AudioSystem.PostEvent("UI_CIRCLE_JOINED");
            // The login request must be answered before the popup closes.
            MainThreadInvoker.InvokeOnNextUpdate(() => Close(forceClose: true));
        }
        else if (answer == CircleAnswer.UnknownName && !HasPlayedBefore)
        {
            newName = TypedName;
            AskForRepetition();
            note.Tell("circle_new_name", newName);
            repeatedField.TakeFocus();
        }
        else if (answer == CircleAnswer.WrongPassword && HasPlayedBefore)
        {
            note.Refuse("circle_error_password");
        }
        else
        {
            note.Refuse(answer);
        }
    }
}
