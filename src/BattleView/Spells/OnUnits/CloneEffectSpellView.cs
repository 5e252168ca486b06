namespace Gloamcraft.BattleView;

/// <summary>Draws the body of a clone itself, so that the effect's clips can change its look.</summary>
public sealed class CloneEffectSpellView : SpellView
{
    [Authored(Required = true)] private SkinnedRenderer clonedMinion = null!;

    private MinionView? originalView;

    public override void Deactivate()
    {
        base.Deactivate();
        if (originalView.Alive())
            originalView.MeshRenderer!.EngineEnabled = true;
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        originalView = TargetView as MinionView;
        if (originalView == null)
            return;
        clonedMinion.SharedMaterial = originalView.DefaultMaterial;
        if (originalView.MeshRenderer is SkinnedRenderer body)
        {
            clonedMinion.SharedMesh = body.SharedMesh;
            clonedMinion.TakeBonesOf(body);
        }

        originalView.MeshRenderer!.EngineEnabled = false;
        Mirror();
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        Mirror();
    }

    /// <summary>The model of a unit is mirrored on one side. Without this, the inside of the copy would be drawn there.</summary>
    private void Mirror()
    {
        if (originalView is { IsDestroyed: false, MeshRenderer: { } body })
            clonedMinion.Transform.LocalScale = new Vector3(body.Transform.LocalToWorld.Mirrors ? -1 : 1, 1, 1);
    }
}
