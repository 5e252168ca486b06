using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows that a unit is being copied, and on which side of it the copy appears.</summary>
public sealed class CloneSpellView : SpellView<CloneSpell>
{
    [Authored(Required = true)] private Transform glow = null!, cloneVFXAnchor = null!;

    private MinionView? originalView;

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        originalView = ViewOf(spell.OriginalCreep) as MinionView;
        if (spell.SingleTarget is not { } target)
            return;
        var side = Vector3.Cross(target.Forward.ToWorldPosition(0), spell.NormalToClonedCreep.ToWorldPosition(0));
        Animator!.SetTrigger(side.y > 0 ? "StartRight" : "StartLeft");
    }

    protected override void SyncPosition()
    {
        base.SyncPosition();
        if (!originalView.Alive())
            return;
        glow.Position = cloneVFXAnchor.Position = originalView.Transform.Position;
        cloneVFXAnchor.Rotation = originalView.Transform.Rotation;
    }
}
