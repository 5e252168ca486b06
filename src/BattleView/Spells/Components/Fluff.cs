namespace Gloamcraft.BattleView;

/// <summary>An effect that <see cref="FluffOnTargets"/> has hung on one unit.</summary>
public class Fluff : AttachToBone
{
    private CreepView? attachedTo;

    public override CreepView? AssignedTo => attachedTo.OrNull();

    public void Activate(CreepView? unit)
    {
        attachedTo = unit;
        // Its particles begin in this frame, and the views have had their update.
        PositionToBone();
        OnViewActivated();
    }

    public void Deactivate() => OnDeactivated();

    protected virtual void OnViewActivated()
    {
    }

    protected virtual void OnDeactivated()
    {
    }
}
