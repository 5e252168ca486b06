/*
 * Runs a flash in one of two ways, chosen by the overload of FlashScreen. The timed one chains two
 * FadeAnimator calls, while the other stores frame counts from which EngineUpdate computes the
 * alpha, relative to the alpha the component had on awake.
 */
namespace Gloamcraft.Framework;

/// <summary>Fades its component in and out once and then destroys it. The duration is a time or a number of frames.</summary>
public class ScreenFlash : Addon<NComponent>
{
    private float maxAlpha;
    private bool animateByFrames;
    private int framesAnimated = int.MaxValue;
    private int framesFadeIn;
    private int framesWhite;
    private int framesFadeOut;

    public void FlashScreen(float fadeIn, float fadeOut, float hold, Action? onComplete)
    {
        MyComponent.Alpha = 0f;
        FadeAnimator.FadeIn(MyComponent, fadeIn, 0f, () => FadeAnimator.FadeOut(MyComponent, fadeOut, hold, () =>
        {
            onComplete?.Invoke();
            Destroy(SceneObject);
        }));
    }

    public void FlashScreen(int fadeInFrames, int whiteFrames, int fadeOutFrames)
    {
        animateByFrames = true;
        framesAnimated = 0;
        framesFadeIn = fadeInFrames;
        framesWhite = whiteFrames;
        framesFadeOut = fadeOutFrames;
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        maxAlpha = MyComponent.Alpha;
    }

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        if (!animateByFrames)
            return;
        var fading = framesAnimated - framesFadeIn - framesWhite;
        if (fading > framesFadeOut)
        {
            Destroy(SceneObject);
            return;
        }

        // With 3 frames in, 2 white and 3 out, the factors are 0.25, 0.5, 0.75, 1, 1, 0.75, 0.5,
        // 0.25 and 0. The update after that destroys the object. Adding 1 to the divisors also
        // avoids division by zero.
        MyComponent.Alpha = maxAlpha * (framesAnimated < framesFadeIn ? (framesAnimated + 1f) / (framesFadeIn + 1f)
            : fading < 0 ? 1f
            : 1f - (fading + 1f) / (framesFadeOut + 1f));
        framesAnimated++;
    }
}
