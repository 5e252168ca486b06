using System.Collections;

namespace Gloamcraft.Client;

/// <summary>The player's information in the header. It is hidden while a friend's challenge is shown.</summary>
public sealed class MainScreenUserInfo : UserInfoGroup
{
    private const float FoldDuration = 0.2f;

    [Authored(Required = true)] public NGroup LevelAndXpGroup;
    [Authored(Required = true)] public NGroup XpProgressBar;
    [Authored] private NComponent? xpProgressLabel;
    [Authored(Required = true)] private VipIsAboutToExpireWidget vipExpiresSoonNotif;

    public static MainScreenUserInfo? Instance => Header?.MainScreenUserInfo;

    /// <summary>
    /// The parent of the challenge banner. It is outside the header, because the header fades out for the banner.
    /// </summary>
    public NGroup ChallengeFriendNotificationHolder => MainMenuController.Instance!.OverlayHolder;

    private static ApplicationHeaderController? Header => ApplicationHeaderController.Instance;

    public IEnumerator FoldIn()
    {
        Header?.FadeOut(FoldDuration);
        yield return new WaitForSeconds(FoldDuration);
        AudioSystem.PostEvent("UI_MAIN_CHALLENGE_PORTRAIT_SLIDE");
    }

    public void FoldInInstant() => Header?.FadeOut(0);

    public IEnumerator FoldOut()
    {
        AudioSystem.PostEvent("UI_MAIN_CHALLENGE_PORTRAIT_RETURN");
        yield return new WaitForSeconds(FoldDuration);
        Header?.FadeIn();
    }

    public void UpdateXPProgressLabel() =>
        xpProgressLabel?.Label!.Text = UserInfoUtil.XpProgressForLevel(UserModel.Instance.Level);

    protected override void DataChanged()
    {
        base.DataChanged();
        UpdateXPProgressLabel();
        vipExpiresSoonNotif.Data = Data;
    }
}
