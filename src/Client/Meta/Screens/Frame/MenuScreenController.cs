namespace Gloamcraft.Client;

/// <summary>A screen that the main menu's frame shows.</summary>
[Shell]
public class MenuScreenController : AddonEventDispatcher<NGroup>
{
    protected static readonly Func<float, float> EaseOut = EasingFunctions.EaseOutQuadratic;

    [Authored] protected float mainDuration = 0.125f;
    [Authored] protected Dimension offset = new(25);

    public virtual bool TryClose() => true;

    public virtual void Show() => MyComponent.VisibleAndEnabled = true;

    public void Hide()
    {
        PostAudioEventOnExit();
        MyComponent.VisibleAndEnabled = false;
    }

    protected virtual void PostAudioEventOnExit()
    {
    }

    /// <summary>Hides it after its exit has played, unless it is shown again meanwhile.</summary>
    protected void HideAfter(float delay) => InvokeAfterSeconds(delay, Hide);

    protected void FadeIn(NComponent component) => FadeAnimator.FadeIn(component, mainDuration);

    protected void FadeOut(NComponent component) => FadeAnimator.FadeOut(component, mainDuration);
}
