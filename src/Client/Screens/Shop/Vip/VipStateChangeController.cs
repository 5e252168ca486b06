using System.Collections;

namespace Gloamcraft.Client;

/// <summary>
/// Welcomes a new VIP member, and informs the player once when the membership is about to end and once when it has ended.
/// </summary>
public class VipStateChangeController : AddonEventDispatcher<NGroup>
{
    private const string ShinePath = "UIVFX/VIP/ui_VipShineVfx_prefab";
    private const string WelcomePath = "UIPrefabs/VIP/VipActivatedHint";
    private const float ShineDuration = 2.5f;

    private static readonly UserPrefsStruct AboutToExpireNotice = new("VipIsAboutToExpireNotificationKey");
    private static readonly UserPrefsStruct ExpiredNotice = new("VipExpiredNotificationKey");

    [Authored(Required = true)] private NComponent6D avaterShineEffectHolder;

    private bool isVip;
    private Routine? currentAnimation;

    private static UserInfo User => UserModel.Instance.UserInfo;

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(UserModel.Instance, VipModel.VIPStateUpdate, OnVipStateChanged);
        isVip = User.IsVip;
        // The notification points to the navigation bar, whose buttons exist only after all components have started.
        InvokeAfterSeconds(0, ShowNotificationsIfNeeded);
    }

    private static void ShowNotificationsIfNeeded()
    {
        if (User.VIPIsAboutToExpire && !AboutToExpireNotice.IsStored)
            ShowNotification(AboutToExpireNotice);
        else if (User.VIPExpired && !ExpiredNotice.IsStored)
            ShowNotification(ExpiredNotice);
    }

    private static void ShowNotification(UserPrefsStruct notice)
    {
        notice.SetString("*");
        var button = ApplicationNavigationController.Instance!.GetButton(MainMenuController.ShopScreenIndex)!;
        ShopController.TabToShow = ShopController.Tabs.Vip;
        var anchor = NComponentPositioningHelper.ToRootSpace(button, NComponentPosition.CenterRight);
        PointLeftHint.Show(null, NLocalization.Get("MainMenu_" + notice.Key), anchor, HintController.CloseStrategy.AnyClick, 0f);
    }

    private static void ShowWelcomeToVipDialog()
    {
        var goldBonus = (int)(Game.Settings.VipSettings!.VipGoldBonusPercentage * 100);
        var anchor = NComponentPositioningHelper.ToRootSpace(
            ApplicationHeaderController.Instance!.UsernameHolder, NComponentPosition.BottomCenter);
        var hint = HintRendererWithCustomAnchorPoint.Show(
            WelcomePath, NLocalization.Get("MainMenu_VipBoughtPopup_Title"),
            NLocalization.Get("MainMenu_VipBoughtPopup_Text", [goldBonus.ToStringLookup()]), anchor);
        hint.CloseStrategy = HintController.CloseStrategy.AnyClick;
    }

    private void OnVipStateChanged()
    {
        var wasVip = isVip;
        isVip = User.IsVip;
        if (!isVip)
            return;
        if (!wasVip)
            PlayVipBoughtAnimation();
        AboutToExpireNotice.Clear();
        ExpiredNotice.Clear();
    }

    private void PlayVipBoughtAnimation()
    {
        if (currentAnimation != null)
            EngineLog.Error("Already playing");
        else
            currentAnimation = StartRoutine(Welcome());
    }

    private IEnumerator Welcome()
    {
        PopupManager.Instance.CloseTopPopup();
        MainMenuController.Instance!.ReturnToMainScreen();
        yield return new WaitForSeconds(0.1f);
        avaterShineEffectHolder.InstantiateTemplate(ShinePath);
        InvokeAfterSeconds(ShineDuration, avaterShineEffectHolder.DeleteContent);
        yield return new WaitForSeconds(1f);
        currentAnimation = null;
        while (!MainScreenController.CanShowHint)
            yield return null;
        ShowWelcomeToVipDialog();
    }
}
