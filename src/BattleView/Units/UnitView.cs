using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A view that follows its object along the lane and moves gradually to its assigned offset across the lane.</summary>
public class UnitView : TargetableBattleView
{
    private Vector3 currentZOffset;
    private Vector3? targetZOffset;

    /// <summary>The first value after activation is applied without a transition.</summary>
    public Vector3 TargetZOffset
    {
        get => targetZOffset ?? Vector3.Zero;
        set
        {
            var isFirst = targetZOffset == null;
            targetZOffset = value;
            if (!isFirst)
                return;
            currentZOffset = value;
            if (Data != null)
                SyncPosition();
        }
    }

    /// <summary>A short additional offset caused by hits.</summary>
    protected virtual Vector3 Jolt => Vector3.Zero;

    /// <summary>The direction in which the units of this side walk.</summary>
    public Vector3 SideForward => CreepOwnerUtil.BattlefieldForward(Owner).ToWorldPosition(0);

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        UpdateInitialRotation();
        currentZOffset = Vector3.Zero;
        targetZOffset = null;
    }

    protected override void UpdateView(float dT)
    {
        currentZOffset = Vector3.MoveTowards(currentZOffset, TargetZOffset, BattleSettings.SlideSpeed * dT);
        SyncPosition();
    }

    protected override void DeadUpdate(float dT) => SyncPosition();

    protected virtual void UpdateInitialRotation() => Transform.Forward = SideForward;

    protected virtual void SyncPosition()
    {
        var position = Data!.InterpolatedPosition() + currentZOffset + Jolt;
        if (Transform.LocalPosition != position)
            Transform.LocalPosition = position;
    }
}
