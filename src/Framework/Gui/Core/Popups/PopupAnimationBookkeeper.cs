namespace Gloamcraft.Framework;

/// <summary>Runs one popup animation at a time, for callers that need this.</summary>
public static class PopupAnimationBookkeeper
{
    public enum TransitionType
    {
        Open = 10,
        Close = 20,
    }

    private static readonly List<TransitionSettings> TransitionQueue = [];
    private static TransitionSettings? activeTransition;

    /// <summary>The strategies by the popup that they have opened.</summary>
    public static Dictionary<NComponent, PopupAnimationStrategy> AnimationStrategies { get; } = [];

    public static bool ActiveTransitionIsNull => activeTransition == null || !activeTransition.Popup.Alive();

    /// <summary>Starts a transition. It replaces one that is still running.</summary>
    public static void StartTransition(TransitionType type, NComponent? target, Action? callback)
    {
        if (!target.Alive())
            return;
        activeTransition = new TransitionSettings { Type = type, Popup = target, Callback = callback };
        StartActiveTransition();
    }

    public static void TransitionEnd()
    {
        if (activeTransition is not { } ended)
            return;
        if (ended.Type == TransitionType.Close)
            AnimationStrategies.Remove(ended.Popup);
        try
        {
            ended.Callback?.Invoke();
        }
        finally
        {
            UpdateActiveTransition();
        }
        StartActiveTransition();
    }

    public static void UpdateActiveTransition()
    {
        activeTransition = TransitionQueue.Count > 0 ? TransitionQueue[0] : null;
        if (activeTransition != null)
            TransitionQueue.RemoveAt(0);
    }

    public static void Clear()
    {
        activeTransition = null;
        TransitionQueue.Clear();
        AnimationStrategies.Clear();
    }

    public static void FilterAnimationStrategiesAfterDestroy(NComponent popup)
    {
        var isActive = ReferenceEquals(activeTransition?.Popup, popup);
        if (AnimationStrategies.Remove(popup, out var strategy) && isActive)
            strategy.StopAnimation();
        if (!isActive)
            TransitionQueue.RemoveAll(waiting => ReferenceEquals(waiting.Popup, popup));
    }

    private static void StartActiveTransition()
    {
        if (activeTransition is not { } started)
            return;
        if (started.Type == TransitionType.Open)
        {
            var strategy = InjectionMapper.Instantiate<NComponent, PopupAnimationStrategy>(started.Popup);
            AnimationStrategies[started.Popup] = strategy;
            strategy.AnimatePopupOpening(TransitionEnd);
        }
        else if (AnimationStrategies.TryGetValue(started.Popup, out var strategy))
        {
            strategy.AnimatePopupClosing(TransitionEnd);
        }
        else
        {
            started.Callback?.Invoke();
            activeTransition = null;
        }
    }

    public class TransitionSettings
    {
        public TransitionType Type { get; set; }
        public required NComponent Popup { get; set; }
        public Action? Callback { get; set; }
    }
}
