namespace Gloamcraft.BattleView;

/// <summary>The sacrificed unit vanishes without falling.</summary>
public sealed class SacrificeSpellView : SpellView
{
    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        (TargetView as MinionView)?.CancelDeathAnimation();
    }
}
