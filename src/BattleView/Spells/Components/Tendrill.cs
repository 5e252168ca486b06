namespace Gloamcraft.BattleView;

/// <summary>An attached effect that points away from its spell and plays a looping sound while it is attached.</summary>
public sealed class Tendrill : Fluff
{
    public override void OnUpdateView(float dT)
    {
        base.OnUpdateView(dT);
        var away = Transform.Position - ParentView!.Transform.Position;
        Transform.Rotation = Quaternion.FromTo(Transform.Right, away with { y = 0 });
    }

    protected override void OnViewActivated() => AudioSystem.PostEvent("NECROMANCY_14_EFFECT_LOOP_START", SceneObject);

    protected override void OnDeactivated() => AudioSystem.PostEvent("NECROMANCY_14_EFFECT_LOOP_END", SceneObject);
}
