using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows a ghost where a unit dies, and a glow on the target when the ghost arrives.</summary>
public sealed class FeastOfSoulsSpellView : MultiEffectSpellView
{
    private const float GhostDuration = 1;

    [Authored(Required = true)] private SceneObject deadGhost;
    [Authored(Required = true)] private SceneObject glow;
    [Authored] private float glowDuration = 1;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.ProjectileArrived)
            Show(glow, glowDuration, TargetView, "NECROMANCY_12_GHOST_END");
        else if (viewEvent is { Type: ViewEventType.UnitDied, Data: Creep dead } && dead != ((Spell)Data!).SingleTarget)
            Show(deadGhost, GhostDuration, ViewController?.GetCreepView(dead), "NECROMANCY_12_DEAD");
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(deadGhost);
        loader.LoadVfx(glow);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        MoveGlows();
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        MoveGlows();
    }

    private void Show(SceneObject effect, float seconds, CreepView? unit, string sound)
    {
        if (unit == null)
            return;
        CreateEffect(seconds, effect, unit.SpinePosition);
        AudioSystem.PostEvent(sound, unit.SceneObject);
    }

    private void MoveGlows()
    {
        foreach (var instance in GetTemplateInstances(glow))
            instance.Transform.Position = TargetView?.SpinePosition ?? instance.Transform.Position;
    }
}
