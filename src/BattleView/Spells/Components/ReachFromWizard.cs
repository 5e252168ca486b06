namespace Gloamcraft.BattleView;

/// <summary>Stretches an effect that is one unit high from the caster's hand to the position of its parent object.</summary>
public sealed class ReachFromWizard : SubSpellViewBase
{
    public override void OnUpdateView(float dT)
    {
        if (ParentView is not { Data: not null } view
            || BattleObjectView.ViewController?.GetWizard(view.Owner).ProjectileExitPoint.OrNull() is not { } hand)
        {
            return;
        }

        // All values are relative to the parent object, which is mirrored for the right player.
        var from = Transform.Parent!.InverseTransformPoint(hand.Transform.Position);
        Transform.LocalPosition = from;
        Transform.LocalRotation = Quaternion.FromTo(Vector3.Up, -from);
        Transform.LocalScale = new Vector3(1, from.Length, 1);
    }
}
