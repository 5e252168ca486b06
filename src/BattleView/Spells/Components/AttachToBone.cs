namespace Gloamcraft.BattleView;

/// <summary>Follows a bone of its assigned unit.</summary>
public class AttachToBone : SubSpellEventChannelListener
{
    [Authored] public Bone attachToBone = Bone.Head;
    [Authored] public bool applyToRootIfNotFound = true;
    [Authored] public bool applyPosition = true;
    [Authored] public bool applyRotation = true;

    public override void OnUpdateView(float dT) => PositionToBone();

    protected override void EventReceivedOnChannel() => PositionToBone();

    protected void PositionToBone()
    {
        if (AssignedTo is not CharacterView unit)
            return;
        if (unit.GetBone(attachToBone).OrNull() is { } bone)
            Place(bone.Position, bone.Rotation);
        else if (attachToBone == Bone.Spine)
            Place(unit.BodyCenterPosition, unit.Transform.Rotation);
        else if (attachToBone == Bone.Root || applyToRootIfNotFound)
            Place(unit.Transform.Position, unit.Transform.Rotation);
    }

    private void Place(Vector3 position, Quaternion rotation)
    {
        if (applyPosition)
            Transform.Position = position;
        if (applyRotation)
            Transform.Rotation = rotation;
    }
}
