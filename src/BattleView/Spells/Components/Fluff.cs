namespace Gloamcraft.BattleView;

/// <summary>An effect that <see cref="FluffOnTargets"/> has attached to one unit.</summary>
public class Fluff : AttachToBone
{
    private CreepView? attachedTo;

    public override CreepView? AssignedTo => attachedTo.OrNull();

    public void Activate(CreepView? unit)
    {
        attachedTo = unit;
        // The particles start in this frame, but the views have already been updated, so the position is set here.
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
