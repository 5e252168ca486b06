using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A spell that flies from target to target and shows an effect at each of them.</summary>
public class BounceSpellView : MultiEffectSpellView
{
    [Authored] private SceneObject? onReachEffectTemplate;

    protected BounceSpell? BounceSpell => (BounceSpell?)Data;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.State == ViewEventType.TargetReached.ToHashLookup())
            OnTargetReached();
        base.OnViewEvent(viewEvent);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        OnTargetReached();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(onReachEffectTemplate);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        if (BounceSpell is { Targets.Count: > 0 })
            UpdatePosition(dT);
    }

    protected virtual void OnTargetReached()
    {
        if (onReachEffectTemplate.Alive() && BounceSpell is { } bounce)
            CreateEffect(onReachEffectTemplate, bounce.Position.ToWorldPosition(0));
    }

    protected virtual void UpdatePosition(float dT)
    {
    }
}
