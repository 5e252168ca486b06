namespace Gloamcraft.BattleView;

/// <summary>
/// Copies the rotation and scale of this object to the target unit, so that an animation clip can control them.
/// </summary>
public sealed class SyncTransformWithSpellTarget : SubSpellViewBase, IVfxPoolObject
{
    private Transform? spellTargetTransform;
    private Quaternion rotationDiff;
    private Vector3 startScale;

    public void OnFetch()
    {
        if (AssignedTo is not { } unit)
            return;
        spellTargetTransform = unit.Transform;
        rotationDiff = Transform.Rotation.Inverse * unit.Transform.Rotation;
        startScale = unit.Transform.LocalScale;
    }

    public void OnRelease() => spellTargetTransform = null;

    public override void OnUpdateView(float dT)
    {
        if (!spellTargetTransform.Alive())
            return;
        if (ParentView?.Data is { IsActive: true })
            spellTargetTransform.Rotation = Transform.Rotation * rotationDiff;
        spellTargetTransform.LocalScale = startScale.Multiply(Transform.LocalScale);
    }
}
