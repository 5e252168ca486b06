namespace Gloamcraft.Battle;

/// <summary>
/// What the views are told. They exist on some peers only, so an error of theirs must not cut the simulation short.
/// </summary>
public sealed partial class BattleLogicController
{
    internal void ShowNewObject(ViewableBattleObject view)
    {
        if (!IsShown)
            return;
        try
        {
            ViewScheduler.NewObjectCreated(view);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception in the view of new object " + view, exception);
        }
    }

    internal void ShowDeactivation(ViewableBattleObject view)
    {
        if (!IsShown)
            return;
        try
        {
            ViewScheduler.ObjectDeactivated(view);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception in the view of deactivated object " + view, exception);
        }
    }

    internal void ShowEvent(in ViewEvent viewEvent)
    {
        if (!IsShown)
            return;
        try
        {
            ViewScheduler.OnViewEvent(viewEvent);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception in the view of an event of " + viewEvent.View, exception);
        }
    }
}
