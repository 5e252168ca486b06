using System.Collections;
using static Gloamcraft.Base.EasingFunctions;

namespace Gloamcraft.Client;

/// <summary>
/// Announces a friend's challenge when the player is not on the main screen. It points to the button that leads there, where the
/// banner is. On pages without this button, a copy of it appears for a moment, and the announcement stays until the player has
/// answered the challenge or left the page.
/// </summary>
public sealed class ChallengeNotificationHint : HintRenderer, ICheckedContent
{
    private const string TemplatePath = "UIPrefabs/ChallengeFriend/ChallengeFriendNotification";
    private const string EffectPath = "UIVFX/ChallengeFriend/ui_vfx_ChallengeFriend_Popup";
    private const float TopMargin = 20, NameSlide = 400, SweepSeconds = 0.15f, FadeSeconds = 0.7f;

    [Authored(Required = true)] private AvatarGroup avatarGroup;
    [Authored(Required = true)] private NLabel challengerName;
    [Authored(Required = true)] private NLocalizedLabel challengeLabel;
    [Authored(Required = true)] private NComponent6D effectHolder;
    [Authored(Required = true)] private NComponent acceptButton, declineButton;

    private Routine? animation;
    private ChallengeNotificationHintAnimationContoller? animationController;
    private ApplicationNavigationController? navigationCopy;

    private static ApplicationNavigationController? Navigation => ApplicationNavigationController.Instance;
    private static ChallengeNotificationMainScreenHint? Banner => ChallengeNotificationMainScreenHint.Instance;

    /// <summary>Whether a challenge is open, but the page shows neither the banner nor the button that leads to it.</summary>
    private static bool IsOnlyPlaceToAnswer => Banner is { Visible: false } && Navigation is { IsAlreadyShown: false };

    public static ChallengeNotificationHint Show(Protocol.ChallengeNotification challenge)
    {
        // The announcement of a challenge that was called off may still be there.
        HintController.Instance.CloseAllHints(static open => open is ChallengeNotificationHint);
        var anchor = new Vector2(HintController.GetHolder().Width / 2, Dimension.ScaledPixelsToReal(TopMargin));
        var hint = (ChallengeNotificationHint)HintController.Instance.Show(challenge, TemplatePath, anchor);
        hint.CloseStrategy = HintController.CloseStrategy.Custom;
        hint.CanCoexistWithOtherHints = true;
        UIGroomingCommands.CompressPanelDepths(hint);
        hint.Animate();
        return hint;
    }

    public void Animate() => animation ??= StartRoutine(AnimateRoutine());

    public override Vector2 GetHintAnchorPoint() =>
        NComponentPositioningHelper.GetAnchorPoint(this, NComponentPosition.TopCenter);

    void ICheckedContent.Check(Action<string> report)
    {
        if (!NResources.IsValid(EffectPath))
            report($"There is no effect '{EffectPath}'.");
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        avatarGroup.Data = (Data as Protocol.ChallengeNotification)?.challenger?.userInfo?.ToUserInfo();
        ForceResize();
        challengeLabel.Reveal(0);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        this.OnButton(acceptButton, "UI_MAIN_CHALLENGE_BUTTON_ACCEPT", () => Banner?.RespondToChallenge(true));
        this.OnButton(declineButton, "UI_MAIN_CHALLENGE_BUTTON_REJECT", () => Banner?.RespondToChallenge(false));
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        navigationCopy.OrNull()?.SceneObject.Destroy();
    }

    private IEnumerator AnimateRoutine()
    {
        var place = X;
        var namePlace = challengerName.X;
        AudioSystem.PostEvent("UI_MENU_CHALLENGE_APPEAR");
        yield return this.Play(0.5f, EaseOutQuadratic, t =>
        {
            X = Scalar.Lerp(-Width / 2, place, t);
            Alpha = t;
            challengerName.X = namePlace - NameSlide * (1 - t);
        });
        Instantiate3DVfx();
        yield return new WaitForSeconds(0.2f);
        AudioSystem.PostEvent("UI_MENU_CHALLENGE_APPEAR_SHINE");
        yield return this.Play(SweepSeconds, Linear, AnimateLabelSwipe);
        yield return new WaitForSeconds(1);
        yield return this.Play(SweepSeconds, Linear, t => AnimateLabelSwipe(1 - t));
        AudioSystem.PostEvent("UI_MENU_CHALLENGE_APPEAR_EFFECT");
        if (IsOnlyPlaceToAnswer)
        {
            acceptButton.VisibleAndEnabled = declineButton.VisibleAndEnabled = true;
            StartRoutine(Navigation!.SlideInOut(PointToCopy(), navigationCopy = Navigation.InstantiateCopy()));
            while (IsOnlyPlaceToAnswer)
                yield return null;
        }
        else
        {
            yield return new WaitForSeconds(0.5f);
            yield return PointToMainScreen(t => Alpha = 1 - t);
            yield return new WaitForSeconds(0.1f);
        }
        animation = null;
        Close();
    }

    private IEnumerator PointToCopy()
    {
        yield return PointToMainScreen();
        yield return new WaitForSeconds(0.5f);
        effectHolder.Visible = false;
        animationController?.SceneObject.Active = false;
    }

    private IEnumerator PointToMainScreen(Action<float>? meanwhile = null)
    {
        // The renderers are removed from the hint, so that the comet does not fade out with it.
        effectHolder.ClearRenderers();
        AudioSystem.PostEvent("UI_MENU_CHALLENGE_ICON");
        yield return this.Play(FadeSeconds, EaseOutQuadratic, t =>
        {
            meanwhile?.Invoke(t);
            PlaceBones();
            animationController?.MoveComet(Math.Min(1, t / 0.9f));
        });
    }

    private void Instantiate3DVfx()
    {
        animationController = effectHolder.InstantiateTemplate<ChallengeNotificationHintAnimationContoller>(EffectPath);
        PlaceBones();
        AnimateLabelSwipe(0);
    }

    private void AnimateLabelSwipe(float t)
    {
        animationController?.MoveFlareDot(challengeLabel, t);
        challengeLabel.Reveal(t);
    }

    private void PlaceBones()
    {
        var home = navigationCopy.OrNull()?.MenuItemList.GetComponentInChildren<NRenderer>() ?? Navigation?.HomeScreenButton;
        animationController?.PlaceBones(home ?? avatarGroup, avatarGroup, challengeLabel);
    }
}
