/*
 * Offers each engine event in two forms that share one list of handlers: an ordered delegate, and
 * a C# event that subscribes to it with order 0. The Trigger methods dispatch the delegates, and
 * those for background and foreground also record the time. MainThreadInvoker uses the delegates
 * directly, with order -10 to run before ordinary update handlers and with the highest order to
 * clean up last on quitting.
 */
namespace Gloamcraft.Base;

/// <summary>
/// Frame and life-cycle events of the engine, for code that isn't a component. Handlers of the events have the order 0. The
/// delegates accept any order.
/// </summary>
public static class NEngineEvents
{
    public static readonly NOrderedDelegate UpdateDelegate = new();
    public static readonly NOrderedDelegate LateUpdateDelegate = new();
    public static readonly NOrderedDelegate<bool> ApplicationChangedFocusDelegate = new();
    public static readonly NOrderedDelegate ApplicationEnteredBackgroundDelegate = new();
    public static readonly NOrderedDelegate ApplicationEnteredForegroundDelegate = new();
    public static readonly NOrderedDelegate ApplicationQuitDelegate = new();
    public static readonly NOrderedDelegate EndOfFrameDelegate = new();

    /// <summary>
    /// Unlike in an ordinary C# event, a handler added twice runs once, and one removal is enough.
    /// Adding a handler that the delegate already holds under an order other than 0 throws.
    /// </summary>
    public static event Action Update
    {
        add => UpdateDelegate.Subscribe(value);
        remove => UpdateDelegate.Unsubscribe(value);
    }

    public static event Action LateUpdate
    {
        add => LateUpdateDelegate.Subscribe(value);
        remove => LateUpdateDelegate.Unsubscribe(value);
    }

    public static event Action<bool> ApplicationChangedFocus
    {
        add => ApplicationChangedFocusDelegate.Subscribe(value);
        remove => ApplicationChangedFocusDelegate.Unsubscribe(value);
    }

    public static event Action ApplicationEnteredBackground
    {
        add => ApplicationEnteredBackgroundDelegate.Subscribe(value);
        remove => ApplicationEnteredBackgroundDelegate.Unsubscribe(value);
    }

    public static event Action ApplicationEnteredForeground
    {
        add => ApplicationEnteredForegroundDelegate.Subscribe(value);
        remove => ApplicationEnteredForegroundDelegate.Unsubscribe(value);
    }

    public static event Action ApplicationQuit
    {
        add => ApplicationQuitDelegate.Subscribe(value);
        remove => ApplicationQuitDelegate.Unsubscribe(value);
    }

    public static event Action EndOfFrame
    {
        add => EndOfFrameDelegate.Subscribe(value);
        remove => EndOfFrameDelegate.Unsubscribe(value);
    }

    /// <summary>
    /// Stays at the minimum value until the application first enters the background, so it is then
    /// earlier than the foreground time below.
    /// </summary>
    public static DateTime LastApplicationEnteredBackgroundTime { get; private set; } = DateTime.MinValue;

    /// <summary>
    /// Starts with the time at which this class is initialized, so it has a usable value before the
    /// first foreground event.
    /// </summary>
    public static DateTime LastApplicationEnteredForegroundTime { get; private set; } = NTime.UtcNow;

    /// <summary>
    /// An exception in a handler is logged by the delegate and doesn't reach the caller, so the
    /// remaining handlers still run.
    /// </summary>
    public static void TriggerUpdate() => UpdateDelegate.Dispatch();

    public static void TriggerLateUpdate() => LateUpdateDelegate.Dispatch();

    public static void TriggerApplicationChangedFocus(bool isInFocus) => ApplicationChangedFocusDelegate.Dispatch(isInFocus);

    public static void TriggerApplicationEnteredBackground()
    {
        // Set before the dispatch, so that handlers already read the new time.
        LastApplicationEnteredBackgroundTime = NTime.UtcNow;
        ApplicationEnteredBackgroundDelegate.Dispatch();
    }

    public static void TriggerApplicationEnteredForeground()
    {
        // The background time is left as it is, so handlers can subtract it from this one to get
        // the length of the pause.
        LastApplicationEnteredForegroundTime = NTime.UtcNow;
        ApplicationEnteredForegroundDelegate.Dispatch();
    }

    public static void TriggerApplicationQuit() => ApplicationQuitDelegate.Dispatch();

    public static void TriggerEndOfFrame() => EndOfFrameDelegate.Dispatch();
}
