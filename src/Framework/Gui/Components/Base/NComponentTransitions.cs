/*
 * Moves components along one axis, fading them on entrances and exits. The public slide methods
 * differ only in the axis and the sign of the distance, and pass a getter and setter for X or Y to
 * the shared SlideIn or SlideOut. SlideTo does not fade and also writes its target into the
 * layout. The work goes through OnNextUpdate, which delays it by one update and drops it if the
 * component is gone by then.
 */
namespace Gloamcraft.Framework;

/// <summary>Slides components in and out. Each movement begins at the next update, when the layout is up to date.</summary>
public static class NComponentTransitions
{
    public static void SlideInFromRight(
        NComponent component, float distance, float duration, float delay, Func<float, float> easing) =>
        SlideIn(component, distance, duration, delay, easing, static slid => slid.X, static (slid, x) => slid.X = x);

    /// <summary>
    /// The negative distance puts the start to the left of the resting place: with an end X of 100
    /// and a distance of 300 the component starts at -200.
    /// </summary>
    public static void SlideInFromLeft(
        NComponent component, float distance, float duration, float delay, Func<float, float> easing) =>
        SlideInFromRight(component, -distance, duration, delay, easing);

    public static void SlideInFromBelow(
        NComponent component, float distance, float duration, float delay, Func<float, float> easing) =>
        SlideIn(component, distance, duration, delay, easing, static slid => slid.Y, static (slid, y) => slid.Y = y);

    public static void SlideInFromTop(
        NComponent component, float distance, float duration, float delay, Func<float, float> easing) =>
        SlideInFromBelow(component, -distance, duration, delay, easing);

    /// <summary>Slides the component out. It stays outside the screen and is disabled.</summary>
    public static void SlideOutRight(
        NComponent? component, float distance, float duration, float delay, Func<float, float> easing) =>
        SlideOut(component, distance, duration, delay, easing, static slid => slid.X, static (slid, x) => slid.X = x);

    public static void SlideOutLeft(
        NComponent? component, float distance, float duration, float delay, Func<float, float> easing) =>
        SlideOutRight(component, -distance, duration, delay, easing);

    public static void SlideOutDown(
        NComponent? component, float distance, float duration, float delay, Func<float, float> easing) =>
        SlideOut(component, distance, duration, delay, easing, static slid => slid.Y, static (slid, y) => slid.Y = y);

    public static void SlideOutUp(
        NComponent? component, float distance, float duration, float delay, Func<float, float> easing) =>
        SlideOutDown(component, -distance, duration, delay, easing);

    /// <summary>Moves the component horizontally, and stores the new position in its layout.</summary>
    public static void SlideTo(
        NComponent? component, float endPosition, float duration, float delay, Func<float, float> easing) =>
        OnNextUpdate(component, slid =>
        {
            // Read inside the deferred call, so that the movement starts from where the component
            // is then and not from where it was when SlideTo was called.
            var start = slid.X;
            // The callback stores the target as the left offset, so that a later layout pass
            // doesn't pull the component back to its old place.
            slid.AddAnimation01(t => slid.X = Between(start, endPosition, t), easing, duration, delay, callback: () =>
                slid.LayoutSettings?.LeftOffset.SetAbsolute(endPosition));
        });

    private static void SlideIn(
        NComponent component, float distance, float duration, float delay, Func<float, float> easing, Func<NComponent, float> get,
        Action<NComponent, float> set)
    {
        // Transparent before it becomes visible, because the slide is set up only in the next
        // update and the component would otherwise appear at its old position until then.
        component.Alpha = 0f;
        component.VisibleAndEnabled = true;
        OnNextUpdate(component, slid =>
        {
            slid.Alpha = 0f;
            // The layout has to run before the position is read, since what it yields is the end
            // of the slide.
            slid.Parent?.ForceResize();
            var end = get(slid);
            // An earlier slide that kept running would write the same alpha and position as the
            // new one.
            slid.StopAllAnimations(skipCallback: false);
            slid.AddAnimation01(
                t =>
                {
                    // Alpha and position follow the same eased value: with an end of 100 and a
                    // distance of 300, t = 0.25 gives alpha 0.25 and position 325.
                    slid.Alpha = t;
                    set(slid, Between(end + distance, end, t));
                },
                easing, duration, delay, callback: () =>
                {
                    // Sets the exact end values, because an easing function need not return
                    // precisely 1 at the end.
                    slid.Alpha = 1f;
                    set(slid, end);
                });
        });
    }

    private static void SlideOut(
        NComponent? component, float distance, float duration, float delay, Func<float, float> easing,
        Func<NComponent, float> get, Action<NComponent, float> set) =>
        OnNextUpdate(component, slid =>
        {
            // Disabled before the delay and the movement begin. SlideIn enables the component
            // again.
            slid.Enabled = false;
            var start = get(slid);
            // The fade scales the present alpha, so a half transparent component doesn't flash up:
            // from 0.5, t = 0.5 gives 0.25.
            var alpha = slid.Alpha;
            slid.AddAnimation01(
                t =>
                {
                    slid.Alpha = (1f - t) * alpha;
                    set(slid, Between(start, start + distance, t));
                },
                easing, duration, delay);
        });

    private static void OnNextUpdate(NComponent? component, Action<NComponent> slide) =>
        MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            if (component.Alive())
                slide(component);
        });

    /// <summary>
    /// Not clamped, so an easing that overshoots carries the component past its end: from 0 to 100,
    /// t = 1.1 gives 110.
    /// </summary>
    private static float Between(float start, float end, float t) => start + (end - start) * t;
}
