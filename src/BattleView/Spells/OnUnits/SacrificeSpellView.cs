namespace Gloamcraft.BattleView;

/// <summary>The sacrificed unit disappears without a death animation.</summary>
public sealed class SacrificeSpellView : SpellView
{
    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        (TargetView as MinionView)?.CancelDeathAnimation();
    }
}
