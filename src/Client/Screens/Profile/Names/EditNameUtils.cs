using Status = Gloamcraft.Protocol.ChangeUsernameResponse.Status;

namespace Gloamcraft.Client;

/// <summary>Initialises an input field for the player's name, and checks and saves the entered name.</summary>
public static class EditNameUtils
{
    private const int LowestDefaultNumber = 1_000_000, HighestDefaultNumber = 9_999_999;

    public static Battle.TutorialSettings Limits => Game.Settings.TutorialSettings!;

    /// <summary>Lets the field accept only what the server accepts.</summary>
    public static void Restrict(NTextField input)
    {
        input.MaximumNumberOfCharacters = Limits.MaxUsernameLength;
        input.CharacterFilter = StringValidator.IsNameCharacter;
    }

    /// <summary>Fills the field with the best known name, or else with a prompt. Returns the prompt.</summary>
    public static string InitNameInput(NTextField input)
    {
        var prompt = NLocalization.Get("enter_username_key");
        var gameCentre = AccountManager.Instance.GetSocialNetworkManager((int)Protocol.SocialNetworkType.GAME_CENTER);
        input.Text = UserPlayerPrefs.UserNameUpdated.IsStored
            ? UserModel.Instance.UserName
            : IfFitting(Preferences.GetText(SocialNetworkModel.SnName)) ?? IfFitting(gameCentre?.LoggedInUser?.Name) ?? prompt;
        return prompt;

        static string? IfFitting(string? name) =>
            !string.IsNullOrWhiteSpace(name) && name.Length < Limits.MaxUsernameLength ? name : null;
    }

    public static void OnInputInFocus(NTextField input, string prompt)
    {
        PointDownHint.HideCustom();
        input.Background!.Sprite!.SpriteName = "ui_inputField_active";
        if (input.Text == prompt)
            input.Text = "";
    }

    public static void OnInputSubmitted(NTextField input, string prompt)
    {
        PointDownHint.HideCustom();
        input.Background!.Sprite!.SpriteName = "ui_inputField_normal";
        input.AddTextInKeyboardInput = !string.IsNullOrWhiteSpace(input.Text) && input.Text != prompt;
        if (!input.AddTextInKeyboardInput)
            input.Text = prompt;
    }

    /// <summary>If the player has not changed the prompt, the default name with a number is used.</summary>
    public static void CheckAndSaveUsername(NTextField input, string prompt, NComponent saveButton, Action onSaved)
    {
        AudioUtil.PostGenericButtonReleased();
        input.InFocus = false;
        Save(prompt.Length > 0 && input.Text == prompt ? DefaultName() : input.Text ?? "", input, saveButton, onSaved);
    }

    /// <summary>
    /// The button is disabled until the server has responded. If the name is refused, the reason is shown above the field.
    /// </summary>
    public static void Save(string name, NTextField input, NComponent saveButton, Action onSaved)
    {
        if (name == UserModel.Instance.UserName)
        {
            onSaved();
        }
        else if (FindFault(name) is { } fault)
        {
            ShowErrorHint(input, fault);
        }
        else
        {
            saveButton.Enabled = false;
            UserModel.Instance.UpdateUserName(name, OnAnswer);
        }

        void OnAnswer(Status status)
        {
            if (!saveButton.Alive())
            {
                // The player has closed the dialog, so there is no field for the hint.
                if (status != Status.UsernameOk)
                    Toaster.ToastLocalized("pick_username_error_undefined_username");
                return;
            }
            saveButton.Enabled = status != Status.UsernameOk;
            if (status == Status.UsernameOk)
                onSaved();
            else
                ShowErrorHint(input, status);
        }
    }

    private static string DefaultName() =>
        NLocalization.Get("user_default_name")
        + RandomUtil.GetRandomInt(LowestDefaultNumber, HighestDefaultNumber).ToStringLookup();

    private static Status? FindFault(string name) =>
        name.Length < Limits.MinUsernameLength ? Status.UsernameTooShort
        : name.Length > Limits.MaxUsernameLength ? Status.UsernameTooLong
        : string.IsNullOrWhiteSpace(name) ? Status.UsernameInvalidCharacters
        : null;

    private static void ShowErrorHint(NTextField input, Status status)
    {
        // The player can correct the name without another click. This comes first, because it closes an earlier hint.
        if (input.GlobalVisible)
        {
            // Otherwise the focus would remove a suggested name.
            input.AddTextInKeyboardInput = true;
            input.TakeFocus();
        }
        var key = status switch
        {
            Status.UsernameTooLong => "pick_username_error_username_too_long",
            Status.UsernameTooShort => "pick_username_error_username_too_short",
            Status.UsernameInvalidCharacters => "pick_username_error_username_invalid_characters",
            Status.UsernameContainsProfanities => "pick_username_error_username_profanities",
            _ => "pick_username_error_undefined_username",
        };
        var hint = PointDownHint.ShowCustom(
            NLocalization.Get("pick_username_error_title"),
            NLocalization.Get(key, [Limits.MinUsernameLength.ToStringLookup(), Limits.MaxUsernameLength.ToStringLookup()]),
            NComponentPositioningHelper.ToRootSpace(input, NComponentPosition.TopCenter));
        // The hint stays until the name is submitted again, and does not consume clicks.
        hint.CloseStrategy = HintController.CloseStrategy.Custom;
    }
}
