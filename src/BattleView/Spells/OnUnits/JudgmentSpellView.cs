namespace Gloamcraft.BattleView;

/// <summary>Attaches a unit to an object that an animation clip lifts and throws down.</summary>
public sealed class JudgmentSpellView : SpellView
{
    [Authored(Required = true)] private Transform syncCreepWith = null!;

    private Vector3 unitHolderPosition;
    private Quaternion unitHolderRotation;
    private CreepView? affectedCreep;

    public override void Deactivate()
    {
        VFXCameraShake.Small();
        ClearOverride();
        base.Deactivate();
    }

    public override void Dispose()
    {
        base.Dispose();
        ClearOverride();
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        unitHolderPosition = syncCreepWith.LocalPosition;
        unitHolderRotation = syncCreepWith.LocalRotation;
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        syncCreepWith.LocalPosition = unitHolderPosition;
        syncCreepWith.LocalRotation = unitHolderRotation;
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        affectedCreep = TargetView;
        affectedCreep?.OverrideWithTransform(syncCreepWith);
    }

    private void ClearOverride() => affectedCreep.OrNull()?.ResetOverride(syncCreepWith);
}
