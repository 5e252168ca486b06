using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Opens the ground wherever the spell will create a unit.</summary>
public sealed class UndeadArmySpellView : MultiEffectSpellView
{
    [Authored(Required = true)] private SceneObject effectTemplate = null!;

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(effectTemplate);
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        foreach (var position in (spell as UndeadArmySpell)?.SpawnPositions ?? [])
            CreateEffect(effectTemplate, position.ToWorldPosition(0), RandomHeading());
        Post("NECROMANCY_02_START");
    }
}
