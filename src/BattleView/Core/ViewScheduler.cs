using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Queues what the simulation reports during its ticks, until the frame's views are updated.</summary>
public sealed class ViewScheduler : IViewScheduler
{
    public List<ViewableBattleObject> NewObjects { get; } = [];
    public List<ViewableBattleObject> DeactivatedObjects { get; } = [];
    public List<ViewEvent> ViewEvents { get; } = [];

    public override void NewObjectCreated(ViewableBattleObject view) => NewObjects.Add(view);

    public override void ObjectDeactivated(ViewableBattleObject view) => DeactivatedObjects.Add(view);

    public override void OnViewEvent(ViewEvent viewEvent) => ViewEvents.Add(viewEvent);

    /// <summary>
    /// After catching up with a running battle: only what still exists is shown, and nothing of how it came about.
    /// </summary>
    public void FastForward()
    {
        DeactivatedObjects.RemoveAll(NewObjects.Remove);
        foreach (var creep in ShownBattle.Current.Simulator?.Controller.AllCreeps ?? [])
            creep.HealthChanges.Clear();
        ViewEvents.Clear();
    }
}
