using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Ends exactly when the jumping unit has landed.</summary>
public sealed class JumpSpellView : SpellView<JumpSpell>
{
    private CreepView? creepView;

    public override void Deactivate()
    {
        base.Deactivate();
        if (creepView.OrNull()?.Data is { } jumper)
            Transform.Position = jumper.Position.ToWorldPosition(0);
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        creepView = TargetView;
    }
}
