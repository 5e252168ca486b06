/*
 * Passes new objects, deactivations and events on to ViewScheduler, but only while IsShown is
 * true, and logs whatever a view throws instead of letting it reach the caller.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// Notifies the views. Only some peers have views, so an exception in a view must not interrupt the simulation.
/// </summary>
public sealed partial class BattleLogicController
{
    /// <summary>
    /// BookkeepObject calls this for the objects it lists, and CastSpell for spells, which
    /// BookkeepObject skips.
    /// </summary>
    internal void ShowNewObject(ViewableBattleObject view)
    {
        // A null test would not do, since the constructor fills ViewScheduler even without a
        // display.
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
