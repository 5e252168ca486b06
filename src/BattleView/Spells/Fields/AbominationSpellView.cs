using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows a crack in the ground at every grave that the spell uses up.</summary>
public sealed class AbominationSpellView : MultiEffectSpellView
{
    [Authored(Required = true)] private AbominationGraveView graveTemplate = null!;

    private new AbominationSpell spell = null!;

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(graveTemplate.SceneObject);
    }

    protected override void OnDataChanged()
    {
        base.OnDataChanged();
        spell = (AbominationSpell)Data!;
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        foreach (var position in spell.Graves)
        {
            var crack = CreateEffect(graveTemplate.SceneObject, position.ToWorldPosition(0));
            crack.GetComponent<AbominationGraveView>()!.SyncWithSpell(spell);
        }
    }
}
