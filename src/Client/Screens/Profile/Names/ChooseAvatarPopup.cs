namespace Gloamcraft.Client;

/// <summary>
/// Lets the player select one of the unlocked avatars and change the name. Both take effect only when they are confirmed.
/// </summary>
public sealed class ChooseAvatarPopup : Popup
{
    private const string PopupPath = "UIPrefabs/PlayerProfile/Avatar/ChooseAvatarPopup";
    private const float ScrollSeconds = 0.5f;

    [Authored(Required = true)] private NScrollableList avatarList;
    [Authored(Required = true)] private NComponent usernameLabel;
    [Authored(Required = true)] private NTextField userNameInput;
    [Authored(Required = true)] private NComponent editNameButton;
    [Authored(Required = true)] private NComponent confirmButton;

    private static UserModel User => UserModel.Instance;

    public static ChooseAvatarPopup Show() =>
        new MenuScope().Backdrop(fadesAway: true).HideHeader().Open<ChooseAvatarPopup>(PopupPath);

    /// <summary>A click outside the popup must not discard the selection.</summary>
    public override void PerformDefaultAction()
    {
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(editNameButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_PROFILE_EDIT_NAME_PRESS"));
        SafeSubscribe(editNameButton, MouseEvents.OnClick, BeginRenaming);
        SafeSubscribe(userNameInput, TextInputEvents.OnTextSubmitted, () => ShowInput(false));
        SafeSubscribe(confirmButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_PROFILE_AVATAR_CHANGE_CONFIRM_PRESS"));
        SafeSubscribe(confirmButton, MouseEvents.OnClick, Confirm);
        SafeSubscribe(avatarList, NBaseList.ItemRendererClicked, OnAvatarClicked);
    }

    protected override void OnStart()
    {
        base.OnStart();
        avatarList.DataProvider =
            (List<int>)[.. Game.Settings.LevelSettings!.UnlockedAvatars(User.Level), .. User.CustomAvatarIds];
        avatarList.SelectedItem = User.AvatarId;
        userNameInput.Text = User.UserName;
        ShowInput(false);
        CentreSelection();
    }

    protected override void OnClose()
    {
        base.OnClose();
        AvatarUtils.SaveLastOpenedPickAvatarPopup(User.Level);
        PointDownHint.HideCustom();
    }

    private void CentreSelection() =>
        avatarList.FocusOnIndex(avatarList.SelectedIndex, NScrollableList.FocusPosition.Center, duration: ScrollSeconds);

    private void OnAvatarClicked()
    {
        CentreSelection();
        AudioSystem.PostEvent("UI_PROFILE_AVATAR_ICON_SELECTED");
    }

    private void BeginRenaming()
    {
        AudioSystem.PostEvent("UI_PROFILE_EDIT_NAME_RELEASE");
        PointDownHint.HideCustom();
        userNameInput.Text = usernameLabel.Label!.Text;
        ShowInput(true);
        EditNameUtils.Restrict(userNameInput);
        userNameInput.InFocus = true;
    }

    private void ShowInput(bool isShown)
    {
        userNameInput.VisibleAndEnabled = isShown;
        usernameLabel.VisibleAndEnabled = editNameButton.VisibleAndEnabled = !isShown;
        // If the field is empty, the current name is kept.
        usernameLabel.Label!.Text = string.IsNullOrEmpty(userNameInput.Text) ? User.UserName : userNameInput.Text;
    }

    private void Confirm()
    {
        AudioSystem.PostEvent("UI_PROFILE_AVATAR_CHANGE_CONFIRM_RELEASE");
        userNameInput.InFocus = false;
        if (avatarList.SelectedItem is int avatar && avatar != User.AvatarId)
            User.UpdateAvatar(avatar);
        if (string.IsNullOrEmpty(userNameInput.Text))
            Close(forceClose: true);
        else
            EditNameUtils.Save(userNameInput.Text, userNameInput, confirmButton, () => Close(forceClose: true));
    }
}
