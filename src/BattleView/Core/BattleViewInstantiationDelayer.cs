using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Delays the creation of views for new objects until an animation allows it.</summary>
public sealed class BattleViewInstantiationDelayer
{
    private readonly List<ViewableBattleObject> held = [];
    private readonly List<ViewableBattleObject> ready = [];

    public IReadOnlyList<ViewableBattleObject> ObjectsPulledFromViewScheduler => held;

    public void Delay(ViewScheduler scheduler, Predicate<ViewableBattleObject> condition) =>
        TransferWhere(scheduler.NewObjects, held, condition);

    public void MarkAsReadyToReturn(Predicate<ViewableBattleObject> condition) => TransferWhere(held, ready, condition);

    public void ReturnWhatIsReady(ViewScheduler scheduler)
    {
        scheduler.NewObjects.AddRange(ready);
        ready.Clear();
    }

    private static void TransferWhere<T>(List<T> source, List<T> target, Predicate<T> condition)
    {
        target.AddRange(source.FindAll(condition));
        source.RemoveAll(condition);
    }
}
