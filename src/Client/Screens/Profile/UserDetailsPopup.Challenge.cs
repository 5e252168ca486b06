using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The button for challenging a friend. It is located below the profile.</summary>
public sealed partial class UserDetailsPopup
{
    private const string HintSeenKey = "AlreadySeeFriendScreen";
    private const float OfflineAlpha = 0.4f, BlockedSeconds = 0.3f;

    [Authored(Required = true)] private NGroup challengeFriendButton;

    private AvailabilityStatus? FriendsAvailability => FriendsModel.Instance.GetFriend(userInfo.UserId)?.AvailabilityStatus;

    private void MakeRoomForChallenge()
    {
        var bar = challengeFriendButton.Parent!;
        bar.VisibleAndEnabled = FriendsAvailability != null;
        userContentGroup.LayoutSettings!.BottomOffset.SetAbsolute(bar.Visible ? bar.Height : 0f);
        MyComponent.ForceResize();
    }

    private void PopulateFriendData()
    {
        if (FriendsAvailability == null)
            return;
        if (FriendsAvailability == AvailabilityStatus.Available && !Preferences.Has(HintSeenKey))
        {
            Preferences.Set(HintSeenKey, HintSeenKey);
            PointRightHint.ShowNoTitle(NLocalization.Get("challenge_friend_tutorial_hint_message"), challengeFriendButton);
        }

        DimButtonIfOffline();
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, DimButtonIfOffline);
        SafeSubscribe(challengeFriendButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_CHALLENGE_BUTTON_PRESS"));
        SafeSubscribe(challengeFriendButton, MouseEvents.OnClick, OnChallengeFriendButtonClick);
    }

    private void DimButtonIfOffline() => challengeFriendButton.Alpha =
        FriendsAvailability is AvailabilityStatus.Available or AvailabilityStatus.Busy ? 1f : OfflineAlpha;

    private void OnChallengeFriendButtonClick()
    {
        AudioSystem.PostEvent("UI_CHALLENGE_BUTTON_RELEASE");
        DimButtonIfOffline();
        switch (FriendsAvailability)
        {
            // The friend is busy because of a challenge to this player, so challenging back accepts it.
            case AvailabilityStatus.Busy when ChallengeFriendModel.Instance.ChallengerId == userInfo.UserId:
            case AvailabilityStatus.Available:
                ClickBlocker.Show().InvokeAfterSeconds(BlockedSeconds, ClickBlocker.Hide);
                ChallengeFriendModel.Instance.ChallengeFriend(userInfo.UserId);
                break;
            case AvailabilityStatus.Busy:
                Explain("challenge_friend_popup_busy_friend_title", "challege_friend_busy_friend_message");
                break;
            default:
                Explain("challenge_friend_popup_offline_friend_title", "challenge_friend_offline_friend_message");
                break;
        }

        static void Explain(string title, string message) => AlertPopup.Show(
            AlertPopupInfo.OkPopup with { Title = NLocalization.Get(title), Message = NLocalization.Get(message) });
    }
}
