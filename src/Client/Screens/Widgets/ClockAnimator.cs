using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A small clock whose hand turns in quarter steps. It pulses after each step.</summary>
public sealed class ClockAnimator : NGroup
{
    [Authored(Required = true)] private NComponent armSprite;
    [Authored(Required = true)] private NGroup scaleHolder;

    protected override void OnStart()
    {
        base.OnStart();
        if (ClientSettingsProvider.GeneralSettings is { ClockScaleCurve: { } pulse } settings)
            PlayQuarter(0, settings.QuarterRotationDuration, pulse);
    }

    private void PlayQuarter(int quarter, float duration, AnimationCurve pulse) => AddAnimation(
        angle => armSprite.RotateFromCenter(angle), EasingFunctions.EaseInSine, 360f - 90 * quarter,
        270f - 90 * quarter, duration,
        callback: () => AddAnimation(
            scale => scaleHolder.ScaleFromCenter(scale), pulse, () => PlayQuarter((quarter + 1) % 4, duration, pulse)));
}
