namespace Gloamcraft.Client;

/// <summary>A screen that the main menu's frame shows, with the fades and slides that all such screens share.</summary>
public class MenuScreenController : AddonEventDispatcher<NGroup>
{
    public static readonly Func<float, float> EaseOut = EasingFunctions.EaseOutQuadratic;

    /// <summary>Applied whenever the screen is shown. A template that says nothing gets the whole header.</summary>
    [Authored] public ApplicationHeaderController.HeaderState HeaderState = ApplicationHeaderController.HeaderState.Whole();

    /// <summary>What the menu shows behind it, in place of the library.</summary>
    [Authored] public Texture? Painting;
    [Authored] protected float mainDuration = 0.125f;

    /// <summary>How long a hidden screen stays on view, and the delay of a second wave of slides.</summary>
    [Authored] protected float mainDelay = 0.075f;

    [Authored] protected Dimension offset = new(25);

    /// <summary>What an earlier exit left waiting must not hide a screen that is back.</summary>
    private int timesShown;

    protected static bool IsTutorialFinished => TutorialsModel.Instance.AreAllTutorialBattlesFinished;

    /// <summary>Whether the screen may be left; one that agrees starts its exit.</summary>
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

    /// <summary>Hides it after its exit has played, unless it is shown again meanwhile.</summary>
    protected void HideAfter(float delay) => Delay(delay, UnlessShownAgain(Hide));

    /// <summary>The wait begins with the next update, as fades and slides do.</summary>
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

    /// <summary>Ends a slide out that has just been asked for, or still runs: the player came back at once.</summary>
    protected static void Recall(NComponent? component) => MainThreadInvoker.InvokeOnNextUpdate(() =>
    {
        if (!component.Alive())
            return;
        component.StopAllAnimations(skipCallback: false);
        (component.Alpha, component.Enabled) = (1, true);
    });

    /// <summary>
    /// The pages of a tab window have no layout that would bring them back from where their exit has left them.
    /// </summary>
    protected static void RecallPages(NComponent? pages)
    {
        Recall(pages);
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
        Recall(component);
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
