namespace Gloamcraft.Framework;

/// <summary>Opens scheduled popups one after the other while the main screen allows it.</summary>
public class PopupScheduler : GenericSingletonEventDispatcher<PopupScheduler>
{
    private readonly Queue<Action> scheduledActions = new();
    private bool popupShowingEnabled;
    private bool hasActiveActions;

    protected PopupScheduler()
    {
        Popup.StaticEventDispatcher.Subscribe(Popup.PopupClosingEnded, NextAction);
        NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, Clear);
    }

    public bool HasScheduledPopups => scheduledActions.Count > 0;

    /// <param name="action">Opens a popup.</param>
    /// <param name="ignoreOpenPopups">Whether the popup may open while others are open.</param>
    public void ScheduleShowing(Action action, bool ignoreOpenPopups = false)
    {
        scheduledActions.Enqueue(action);
        ExecuteScheduledAction(ignoreOpenPopups);
    }

    public void TogglePopupShowing(bool enabled)
    {
        popupShowingEnabled = enabled;
        // A popup that is destroyed with its scene doesn't report that it was closed.
        if (enabled && !PopupManager.Instance.PopupsAreActive)
            hasActiveActions = false;
        ExecuteScheduledAction();
    }

    /// <summary>Must be called when the current action has finished.</summary>
    public void NextAction()
    {
        hasActiveActions = false;
        ExecuteScheduledAction();
    }

    public void Clear()
    {
        hasActiveActions = false;
        scheduledActions.Clear();
    }

    private void ExecuteScheduledAction(bool ignoreOpenPopups = false)
    {
        while (popupShowingEnabled && !hasActiveActions && (ignoreOpenPopups || !PopupManager.Instance.PopupsAreActive)
            && scheduledActions.TryDequeue(out var action))
        {
            hasActiveActions = true;
            try
            {
                action();
                return;
            }
            catch (Exception e)
            {
                // No popup was opened, so none will start the next action when it closes.
                hasActiveActions = false;
                NLog.FatalError("A scheduled popup failed to open", e);
            }
        }
    }
}
