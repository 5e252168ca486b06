namespace Gloamcraft.Client;

/// <summary>A screen of the main menu, with the fade and slide animations that all screens share.</summary>
public class MenuScreenController : AddonEventDispatcher<NGroup>
{
    public static readonly Func<float, float> EaseOut = EasingFunctions.EaseOutQuadratic;

    /// <summary>Applied whenever the screen is shown. The default is the complete header.</summary>
    [Authored] public ApplicationHeaderController.HeaderState HeaderState = ApplicationHeaderController.HeaderState.Whole();

    /// <summary>The background of the menu while this screen is shown. If it is null, the default is used.</summary>
    [Authored] public Texture? Painting;
    [Authored] protected float mainDuration = 0.125f;

    /// <summary>
    /// In seconds. A closed screen stays visible for this time, and a second group of animations is delayed by it.
    /// </summary>
    [Authored] protected float mainDelay = 0.075f;

    [Authored] protected Dimension offset = new(25);

    /// <summary>
    /// Counts the calls of <see cref="Show"/>, so that the delayed end of an earlier closing animation does not hide a screen
    /// that is visible again.
    /// </summary>
    private int timesShown;

    protected static bool IsTutorialFinished => TutorialsModel.Instance.AreAllTutorialBattlesFinished;

    /// <summary>Returns whether the screen can be closed. If so, its closing animation has started.</summary>
    public virtual bool TryClose() => true;

    public virtual void Show()
    {
        timesShown++;
        MyComponent.Alpha = 1;
        MyComponent.VisibleAndEnabled = true;
        AudioSystem.PostEvent(AudioEventsCache.GetMainMenuEnterTabName(SceneObject.Name));
        PostAudioEventOnEnter();
        ApplicationHeaderController.Instance?.FollowScreen(HeaderState);
    }

    public void Hide()
    {
        PostAudioEventOnExit();
        MyComponent.Enabled = false;
        Delay(mainDelay, UnlessShownAgain(() =>
        {
            MyComponent.VisibleAndEnabled = false;
            AudioSystem.PostEvent(AudioEventsCache.GetMainMenuExitTabName(SceneObject.Name));
        }));
    }

    protected virtual void PostAudioEventOnEnter()
    {
    }

    protected virtual void PostAudioEventOnExit()
    {
    }

    /// <summary>Hides the screen after its closing animation, unless it has been shown again.</summary>
    protected void HideAfter(float delay) => Delay(delay, UnlessShownAgain(Hide));

    /// <summary>The delay starts with the next update, like the fade and slide animations.</summary>
    protected void Delay(float delay, Action? action)
    {
        if (action != null)
            MainThreadInvoker.InvokeOnNextUpdate(() => InvokeAfterSeconds(delay, action));
    }

    protected void FadeIn(NComponent component) => FadeIn(component, mainDuration, 0);

    protected static void FadeIn(NComponent component, float duration, float delay)
    {
        component.Alpha = 0;
        component.VisibleAndEnabled = true;
        MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            if (!component.Alive())
                return;
            component.StopAllAnimations(skipCallback: false);
            component.Alpha = 0;
            component.AddAnimation01(part => component.Alpha = part, EaseOut, duration, delay);
        });
    }

    protected void FadeOut(NComponent component) => FadeOut(component, mainDuration, 0);

    /// <summary>The component stays visible and enabled.</summary>
    protected void FadeOut(NComponent component, float duration, float delay) =>
        MainThreadInvoker.InvokeOnNextUpdate(UnlessShownAgain(() =>
    {
        if (component.OrNull()?.Alpha is { } start)
            component.AddAnimation01(part => component.Alpha = (1 - part) * start, EaseOut, duration, delay);
    }));

    /// <summary>
    /// Ends a closing animation that has just been requested or is still running, because the player has returned.
    /// </summary>
    protected static void Restore(NComponent? component) => MainThreadInvoker.InvokeOnNextUpdate(() =>
    {
        if (!component.Alive())
            return;
        component.StopAllAnimations(skipCallback: false);
        component.Alpha = 1;
        component.Enabled = true;
    });

    /// <summary>
    /// The pages of a tab window have no layout that would restore their position after a closing animation, so it is reset
    /// here.
    /// </summary>
    protected static void RestorePages(NComponent? pages)
    {
        Restore(pages);
        MainThreadInvoker.InvokeOnNextUpdate(() => pages.OrNull()?.Y = 0f);
    }

    protected void SlideInFromBelow(NComponent component, float delay = 0) =>
        SlideIn(NComponentTransitions.SlideInFromBelow, component, delay);

    protected void SlideInFromTop(NComponent component, float delay = 0) =>
        SlideIn(NComponentTransitions.SlideInFromTop, component, delay);

    protected void SlideInFromLeft(NComponent component, float delay = 0) =>
        SlideIn(NComponentTransitions.SlideInFromLeft, component, delay);

    protected void SlideInFromRight(NComponent component, float delay = 0) =>
        SlideIn(NComponentTransitions.SlideInFromRight, component, delay);

    protected void SlideOutDown(NComponent component, float delay = 0) =>
        NComponentTransitions.SlideOutDown(component, offset, mainDuration, delay, EaseOut);

    protected void SlideOutUp(NComponent component, float delay = 0) =>
        NComponentTransitions.SlideOutUp(component, offset, mainDuration, delay, EaseOut);

    protected void SlideOutRight(NComponent component, float delay = 0) =>
        NComponentTransitions.SlideOutRight(component, offset, mainDuration, delay, EaseOut);

    private void SlideIn(Action<NComponent, float, float, float, Func<float, float>> slide, NComponent component, float delay)
    {
        Restore(component);
        slide(component, offset, mainDuration, delay, EaseOut);
    }

    private Action UnlessShownAgain(Action action)
    {
        var showing = timesShown;
        return () =>
        {
            if (showing == timesShown)
                action();
        };
    }
}
