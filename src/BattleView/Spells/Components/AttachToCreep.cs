namespace Gloamcraft.BattleView;

/// <summary>Attaches an effect to a bone of a unit until the unit's view ends.</summary>
public sealed class AttachToCreep : Component
{
    private CharacterView? creep;
    private Bone bone;

    public static AttachToCreep? Attach(CharacterView? unit, SceneObject effect, Bone bone)
    {
        if (!unit.Alive())
            return null;
        var attachment = effect.AddComponentIfDoesntExist<AttachToCreep>();
        attachment.creep = unit;
        attachment.bone = bone;
        attachment.EngineEnabled = true;
        return attachment;
    }

    protected override void EngineUpdate()
    {
        if (creep.Alive() && creep.Data != null)
            Transform.Position = (creep.GetBone(bone).OrNull() ?? creep.Transform).Position;
        else
            EngineEnabled = false;
    }
}
