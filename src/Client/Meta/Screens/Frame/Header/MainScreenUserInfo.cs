using System.Collections;

namespace Gloamcraft.Client;

/// <summary>The player's block in the header. It makes way for a friend's challenge.</summary>
public sealed class MainScreenUserInfo : UserInfoGroup
{
    private const float FoldDuration = 0.2f;

    [Authored(Required = true)] public NGroup LevelAndXpGroup;
    [Authored(Required = true)] public NGroup XpProgressBar;
    [Authored] private NComponent? xpProgressLabel;
    [Authored(Required = true)] private VipIsAboutToExpireWidget vipExpiresSoonNotif;

    public static MainScreenUserInfo? Instance => Header?.MainScreenUserInfo;

    /// <summary>Where the banner of a challenge is put. It stands outside of the header, which fades for it.</summary>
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
