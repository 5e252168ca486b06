using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>For a member of the circle. Shows the word to tell friends, and lets the player change it or leave.</summary>
public sealed class CircleMemberPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/Circle/CircleMemberPopup";

    [Authored(Required = true)] private NLocalizedLabel messageLabel;
    [Authored(Required = true)] private NTextField wordField;
    [Authored(Required = true)] private CircleNote note;
    [Authored(Required = true)] private SettingsButtonComponent changeButton, signOutButton, leaveButton;

    private ICircle? circle;

    public static CircleMemberPopup Show(ICircle circle) => new MenuScope().Backdrop().HideHeader()
        .Open<CircleMemberPopup>(TemplatePath, popup => popup.Fill(circle));

    private void Fill(ICircle members)
    {
        circle = members;
        messageLabel.SetLocalizationSettings(
            ServerAddresses.IsServerInside ? "circle_member_message_inside" : "circle_member_message", members.Name);
        wordField.Text = members.Word;
        wordField.Entered += ChangeWord;
        this.OnButton(changeButton, "UI_CIRCLE_CHANGE_WORD", ChangeWord);
        this.OnButton(signOutButton, "UI_CIRCLE_SIGN_OUT", AccountRecovery.SignOut);
        this.OnButton(leaveButton, "UI_CIRCLE_LEAVE", AskWhetherToLeave);
        leaveButton.VisibleAndEnabled = AccountRecovery.IsOwnPlayer;
        SafeSubscribe(SocialNetworkModel.Instance, SocialNetworkModel.OnLinkingDone, OnLeft);
    }

    private void ChangeWord()
    {
        note.Clear();
        changeButton.ShowSpinner();
        circle!.ChangeWord(wordField.Text ?? "", answer =>
        {
            if (!this.Alive())
                return;
            changeButton.HideSpinner();
            if (answer != CircleAnswer.Done)
            {
                note.Refuse(answer);
                return;
            }
            AudioSystem.PostEvent("UI_CIRCLE_JOINED");
            note.Tell("circle_word_changed");
            SocialNetworkModel.Instance.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: true);
        });
    }

    /// <summary>The question is needed because the player loses more than the friends by leaving.</summary>
    private void AskWhetherToLeave() => AlertPopup.Show(
        AlertPopupInfo.CancelConfirmPopup with
        {
            Title = NLocalization.Get("circle_leave_title"),
            Message = NLocalization.Get("circle_leave_message"),
            CancelButtonString = NLocalization.Get("circle_leave_stay"),
            ConfirmButtonString = NLocalization.Get("circle_leave_button"),
            ConfirmIsFarewell = true,
        },
        answer =>
        {
            if (answer != PopupButtonType.Confirm)
                return;
            leaveButton.ShowSpinner();
            SocialNetworkModel.Instance.UnlinkWithSocialNetwork(SocialNetworkType.FACEBOOK);
        });

    private void OnLeft(EventArgs args)
    {
        if (args is not SocialNetworkModel.SocialNetworkEventArgs
            {
                SNType: SocialNetworkType.FACEBOOK,
                LinkingChosen: false,
            } left)
        {
            return;
        }
        leaveButton.HideSpinner();
        if (left.Success)
            Close(forceClose: true);
        else
            note.Refuse(CircleAnswer.Away);
    }
}
