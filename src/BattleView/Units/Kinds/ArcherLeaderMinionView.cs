using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Marks every unit that the leader strengthens.</summary>
public sealed class ArcherLeaderMinionView : MinionView
{
    [Authored(Required = true)] private SceneObject OnUnitsEffect;

    /// <summary>If it is below 1, the mark stays for as long as the unit is strengthened.</summary>
    [Authored] private int OnUnitEffectDuration;

    private readonly Dictionary<Creep, SceneObject> marks = [];

    public override void Deactivate()
    {
        foreach (var creep in marks.Keys)
            Unmark(creep);
        base.Deactivate();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(OnUnitsEffect);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        var affected = ((ArcherLeaderMinion)Creep!).AffectedCreeps;
        foreach (var creep in affected)
        {
            // The simulation counts wizards as ranged units, but they never shoot, so they are not marked.
            if (creep is { IsActive: true, IsWizardly: false } && !marks.ContainsKey(creep)
                && ViewController?.GetCreepView(creep) is { } view)
            {
                marks[creep] = InstantiateViewEffect(OnUnitsEffect, OnUnitEffectDuration, view.RootPosition);
                marks[creep].SetParent(view.SceneObject);
            }
        }

        foreach (var creep in marks.Keys)
        {
            if (!creep.IsActive || !affected.Contains(creep))
                Unmark(creep);
        }
    }

    private void Unmark(Creep creep)
    {
        if (marks.Remove(creep, out var effect) && OnUnitEffectDuration < 1)
            VFXPool.Instance.Release(OnUnitsEffect, effect);
    }
}
