namespace Gloamcraft.BattleView;

/// <summary>The wall faces away from the wizard who cast it.</summary>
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
