namespace Gloamcraft.Framework;

/// <summary>Opens the popups that the game has in store one after the other, while the main screen allows it.</summary>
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
    /// <param name="ignoreOpenPopups">Whether the next one may open over others.</param>
    public void ScheduleShowing(Action action, bool ignoreOpenPopups = false)
    {
        scheduledActions.Enqueue(action);
        ExecuteScheduledAction(ignoreOpenPopups);
    }

    public void TogglePopupShowing(bool enabled)
    {
        popupShowingEnabled = enabled;
        // A popup that went with its scene never said that it closed.
        if (enabled && !PopupManager.Instance.PopupsAreActive)
            hasActiveActions = false;
        ExecuteScheduledAction();
    }

    /// <summary>The running action is done.</summary>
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
                // Nothing opened that could close and call the next one.
                hasActiveActions = false;
                NLog.FatalError("A scheduled popup failed to open", e);
            }
        }
    }
}
