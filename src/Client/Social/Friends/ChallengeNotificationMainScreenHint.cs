using System.Collections;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// The banner with which the player answers a friend's challenge. It replaces the header only on the main screen without
/// popups, because everywhere else the counters and the back button are needed.
/// </summary>
public sealed partial class ChallengeNotificationMainScreenHint : NRenderer
{
    private const string TemplatePath = "UIPrefabs/ChallengeFriend/ChallengeFriendNotificationMainScreen";

    [Authored(Required = true)] private AvatarGroup userAvatarGroup;
    [Authored(Required = true)] private AvatarGroup challengerAvatarGroup;
    [Authored(Required = true)] private NLocalizedLabel challengeLabel;
    [Authored(Required = true)] private NLabel vsLabel;
    [Authored(Required = true)] private NLocalizedLabel acceptButtonLabel;
    [Authored(Required = true)] private NComponent closeButton;
    [Authored(Required = true)] private NComponent6D effectHolder;

    private bool hasFoldedHeader;

    public static ChallengeNotificationMainScreenHint? Instance { get => field.OrNull(); private set; }

    public static bool IsOnMainScreen => MainMenuController.IsOnMainScreen && !PopupManager.Instance.IsAnyPopupOpened;

    private static MainScreenUserInfo Header => MainScreenUserInfo.Instance!;
    private NGroup BackgroundRoot => challengerAvatarGroup.Parent!;
    private NGroup AcceptButton => acceptButtonLabel.Parent!;
    private Protocol.UserInfo? Challenger => (Data as ChallengeNotification)?.challenger?.userInfo;

    public static ChallengeNotificationMainScreenHint Show(ChallengeNotification challenge)
    {
        Instance?.Close();
        var holder = Header.ChallengeFriendNotificationHolder;
        var banner = Instance = (ChallengeNotificationMainScreenHint)GuiUtil.InstantiateNComponent(holder, TemplatePath)!;
        banner.Data = challenge;
        holder.ForceResize();
        banner.FitScreen(() => banner.ScaleFromCenter(MathF.Min(1, holder.Width / banner.Width), pivotY: 0));
        banner.TakeInput(false);
        banner.StartRoutine(IsOnMainScreen ? banner.FullAnimationRoutine() : banner.ShortAnimationRoutine());
        RefreshNavigationBadge();
        return banner;
    }

    public void RespondToChallenge(bool accepted)
    {
        ChallengeFriendModel.Instance.RespondToChallenge(Challenger!.userId, accepted, removeChallenge: true);
        Close();
    }

    public void Close()
    {
        TakeInput(false);
        UnfoldHeader();
        SceneObject.Destroy();
        Forget();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        userAvatarGroup.Data = UserModel.Instance.UserInfo;
        challengerAvatarGroup.Data = Challenger?.ToUserInfo();
    }

    /// <summary>
    /// The subscriptions are made here and not at the start, because a challenge can be cancelled in the frame in which it
    /// arrives.
    /// </summary>
    protected override void OnAwake()
    {
        base.OnAwake();
        this.OnButton(AcceptButton, "UI_MAIN_CHALLENGE_BUTTON_ACCEPT", () => RespondToChallenge(true));
        this.OnButton(closeButton, "UI_MAIN_CHALLENGE_BUTTON_REJECT", () => RespondToChallenge(false));
        SafeSubscribe(ChallengeFriendModel.Instance.OnCancelNotificationReceived, OnChallengeCanceled);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Forget();
    }

    private static void RefreshNavigationBadge()
    {
        if (ApplicationNavigationController.Instance.Alive())
            GameNotifications.GetNotificationWrapper(NotificationType.NavigationMainScreen)?.Signal();
    }

    private void OnChallengeCanceled(CancelChallengeNotification cancel)
    {
        if (cancel.challengerId == Challenger?.userId)
            Close();
    }

    private void Forget()
    {
        if (Instance != this)
            return;
        Instance = null;
        RefreshNavigationBadge();
    }

    private void TakeInput(bool takes) => AcceptButton.Clickable = closeButton.Clickable = takes;

    private IEnumerator KeepToMainScreen()
    {
        while (Instance == this)
        {
            Visible = IsOnMainScreen;
            if (!Visible)
            {
                UnfoldHeader();
            }
            else if (!hasFoldedHeader)
            {
                hasFoldedHeader = true;
                Header.FoldInInstant();
            }
            yield return null;
        }
    }

    private void UnfoldHeader()
    {
        if (hasFoldedHeader)
            Header.StartRoutine(Header.FoldOut());
        hasFoldedHeader = false;
    }
}
