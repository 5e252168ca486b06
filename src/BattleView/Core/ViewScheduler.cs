using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Queues the events that the simulation raises during its ticks until the views are updated.</summary>
public sealed class ViewScheduler : IViewScheduler
{
    public List<ViewableBattleObject> NewObjects { get; } = [];
    public List<ViewableBattleObject> DeactivatedObjects { get; } = [];
    public List<ViewEvent> ViewEvents { get; } = [];

    public override void NewObjectCreated(ViewableBattleObject view) => NewObjects.Add(view);

    public override void ObjectDeactivated(ViewableBattleObject view) => DeactivatedObjects.Add(view);

    public override void OnViewEvent(ViewEvent viewEvent) => ViewEvents.Add(viewEvent);

    /// <summary>
    /// Called after catching up with a running battle. Only objects that still exist are shown, and past events are dropped.
    /// Units that are already shown must still take the colours of a new side.
    /// </summary>
    public void FastForward()
    {
        DeactivatedObjects.RemoveAll(NewObjects.Remove);
        foreach (var creep in ShownBattle.Current.Simulator?.Controller.AllCreeps ?? [])
            creep.HealthChanges.Clear();
        ViewEvents.RemoveAll(static past => past.Type != ViewEventType.SwitchSide);
    }
}
