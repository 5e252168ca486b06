using System.Collections;
using static Gloamcraft.Base.EasingFunctions;

namespace Gloamcraft.Client;

/// <summary>
/// The animation with which the banner appears. It is shorter if the player has already seen the hint about the challenge.
/// </summary>
public sealed partial class ChallengeNotificationMainScreenHint : ICheckedContent
{
    private const string FullEffectPath = "UIVFX/ChallengeFriend/ui_vfx_ChallengeFriend_MainScreen";
    private const string ShortEffectPath = FullEffectPath + "Short";
    private const float SlideSeconds = 0.7f, SweepSeconds = 0.15f, VersusSlide = 80, ChallengerSlide = 300, ButtonSwell = 1.3f;

    private ChallengeNotificationMainScreenHintAnimationController? animationController;

    void ICheckedContent.Check(Action<string> report)
    {
        foreach (var path in Array.FindAll([FullEffectPath, ShortEffectPath], path => !NResources.IsValid(path)))
            report($"There is no effect '{path}'.");
    }

    private IEnumerator FullAnimationRoutine()
    {
        Alpha = challengerAvatarGroup.Alpha = AcceptButton.Alpha = closeButton.Alpha = vsLabel.Alpha = 0;
        challengeLabel.Reveal(0);
        hasFoldedHeader = true;
        StartRoutine(KeepToMainScreen());
        yield return Header.FoldIn();
        InstantiateVfx(FullEffectPath);
        SlideIn(BackgroundRoot, -BackgroundRoot.Width, EaseOutQuartic, fading: this);
        yield return new WaitForSeconds(0.2f);

        SlideIn(vsLabel, -vsLabel.Width - VersusSlide, EaseOutQuadratic, fading: vsLabel);
        SlideIn(challengerAvatarGroup, ChallengerSlide, EaseOutQuartic, fading: challengerAvatarGroup);
        AudioSystem.PostEvent("UI_MAIN_CHALLENGE_APPEAR");
        yield return new WaitForSeconds(0.15f);
        yield return ShowChallengeText();

        AudioSystem.PostEvent("UI_MAIN_CHALLENGE_ACCEPT_APPEAR");
        this.Play(0.6f, EaseOutQuartic, t =>
        {
            AcceptButton.ScaleFromCenter(Scalar.Lerp(ButtonSwell, 1, t));
            AcceptButton.Alpha = closeButton.Alpha = t;
        });
        yield return new WaitForSeconds(0.4f);
        TakeInput(true);
        this.Play(1, EaseOutQuartic, t => animationController?.MoveParticle(t));
    }

    private IEnumerator ShortAnimationRoutine()
    {
        challengeLabel.Reveal(0);
        StartRoutine(KeepToMainScreen());
        while (!IsOnMainScreen)
            yield return null;
        yield return new WaitForSeconds(0.5f);
        AudioSystem.PostEvent("UI_MAIN_CHALLENGE_WHOOSH");
        InstantiateVfx(ShortEffectPath);
        TakeInput(true);
        yield return new WaitForSeconds(0.2f);
        this.Play(0.7f, EaseOutQuartic, t => animationController?.MoveParticle(t));
    }

    private IEnumerator ShowChallengeText()
    {
        AudioSystem.PostEvent("UI_MAIN_CHALLENGE_SHINE_IN");
        yield return this.Play(SweepSeconds, Linear, challengeLabel.Reveal);
        yield return new WaitForSeconds(1.2f);
        AudioSystem.PostEvent("UI_MAIN_CHALLENGE_SHINE_OUT");
        yield return this.Play(SweepSeconds, Linear, t =>
        {
            challengeLabel.Reveal(1 - t);
            animationController?.MoveFlareDot(t);
        });
        yield return new WaitForSeconds(0.1f);
    }

    private void SlideIn(NComponent part, float offset, Func<float, float> easing, NComponent fading)
    {
        var place = part.X;
        this.Play(SlideSeconds, easing, t =>
        {
            part.X = place + offset * (1 - t);
            fading.Alpha = t;
        });
    }

    private void InstantiateVfx(string path)
    {
        animationController = effectHolder.InstantiateTemplate<ChallengeNotificationMainScreenHintAnimationController>(path);
        animationController?.Init(this, AcceptButton, challengeLabel);
    }
}
