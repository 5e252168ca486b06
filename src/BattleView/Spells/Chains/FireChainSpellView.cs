using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>One step of a fire chain. It burns on its unit and creates a trail to the next one.</summary>
public sealed class FireChainSpellView : SpellView<FireChainSpell>
{
    private const float TrailAfterglow = 1;

    [Authored(Required = true)] private StateMachine trailAnimator = null!;

    /// <summary>This object stays disabled. Each jump uses a copy of it.</summary>
    [Authored(Required = true)] private SceneObject trail = null!;

    /// <summary>The length of the trail in its template.</summary>
    [Authored] private float trailLength = 5.5f;

    private Creep? initialCreep, chainTargetCreep;
    private List<SceneObject> trailRenderers = [];

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        switch (viewEvent.Type)
        {
            case ViewEventType.Start:
                if (spell.IsFirstTarget)
                    PostOn(initialCreep, "CHAOS_04_START");
                PostOn(initialCreep, "CHAOS_04_EFFECT");
                break;
            case ViewEventType.End:
                trailAnimator.SetTrigger(VfxPoolingData.EndId);
                if (!spell.DeactivatedOnReachingNextTarget)
                    PostOn(initialCreep, "CHAOS_04_END");
                break;
            case ViewEventType.ProjectileArrived:
                trailAnimator.SetTrigger(VfxPoolingData.EndId);
                PostOn(chainTargetCreep, "CHAOS_04_CHAIN_END");
                break;
            case ViewEventType.ProjectileFired:
                if (spell.Projectile is { } flame)
                    CreateTrail(flame);
                PostOn(initialCreep, "CHAOS_04_CHAIN_START");
                chainTargetCreep = spell.Projectile?.TargetCreep;
                break;
        }
    }

    public override void Deactivate()
    {
        base.Deactivate();
        // These are captured, because the view may already show another spell with its own trails by then.
        var trails = trailRenderers;
        InvokeAfterSeconds(TrailAfterglow, () => trails.ForEach(Destroy));
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        trailRenderers = [];
        trail.Active = false;
        initialCreep = spell.SingleTarget;
        chainTargetCreep = null;
    }

    private void CreateTrail(Projectile flame)
    {
        var copy = Instantiate(trail.Transform, trail.Transform.Parent);
        copy.SceneObject.Active = true;
        var way = (flame.TargetPosition - flame.Position).ToWorldPosition(0);
        var stretch = way.Length / trailLength;
        copy.Position = flame.Position.ToWorldPosition(0);
        copy.Forward = way.Normalized;
        copy.LocalScale = trail.Transform.LocalScale.Multiply(new Vector3(stretch * 0.5f + 0.5f, 1, stretch));
        trailRenderers.Add(copy.SceneObject);
    }
}
