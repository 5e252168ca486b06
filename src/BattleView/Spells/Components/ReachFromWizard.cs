namespace Gloamcraft.BattleView;

/// <summary>Stretches an effect of the height 1 from the caster's hand to the place of the object above it.</summary>
public sealed class ReachFromWizard : SubSpellViewBase
{
    public override void OnUpdateView(float dT)
    {
        if (ParentView is not { Data: not null } view
            || BattleObjectView.ViewController?.GetWizard(view.Owner).ProjectileExitPoint.OrNull() is not { } hand)
        {
            return;
        }

        // All of it in the space of the object above, which is mirrored for the player on the right.
        var from = Transform.Parent!.InverseTransformPoint(hand.Transform.Position);
        (Transform.LocalPosition, Transform.LocalRotation) = (from, Quaternion.FromTo(Vector3.Up, -from));
        Transform.LocalScale = new Vector3(1, from.Length, 1);
    }
}
