namespace Gloamcraft.BattleView;

/// <summary>The wall turns its back on the wizard who raised it.</summary>
public sealed class WallOfPainSpellView : SpellView
{
    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        Transform.Position = spell.CastPosition.ToWorldPosition(0);
        if (ViewController?.GetWizard(spell.Owner) is { } wizard)
            Transform.Forward = Transform.Position - wizard.Transform.Position;
    }
}
