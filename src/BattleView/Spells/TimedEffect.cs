using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>An effect that a spell puts on a unit, and that goes back to its pool by itself.</summary>
public sealed class TimedEffect
{
    public float duration;
    public SceneObject? template;

    /// <summary>It stays where it began instead of going with the unit.</summary>
    public bool ignoreParent;
    public bool forceTemplateRotation = true;
    public bool forceTemplateScale = true;

    /// <summary>In seconds; at once for 0 or less.</summary>
    public float delaySpawn = -1;

    /// <summary>None without a template, and when it comes later: the host then keeps the time.</summary>
    public SceneObject? Spawn(SpellView host, Transform? parent, Vector3 position, Quaternion rotation)
    {
        if (!template.Alive())
            return null;
        if (delaySpawn <= 0)
            return SpawnNow(template, parent, position, rotation);
        SpawnLater(host, template, parent, position, rotation);
        return null;
    }

    public void Preload(BattleResourcesLoader loader) => loader.LoadVfx(template);

    private void SpawnLater(SpellView host, SceneObject effect, Transform? parent, Vector3 position, Quaternion rotation) =>
        host.InvokeAfterSeconds(delaySpawn, () => SpawnNow(effect, parent, position, rotation));

    private SceneObject SpawnNow(SceneObject effect, Transform? parent, Vector3 position, Quaternion rotation)
    {
        var instance = VFXPool.Instance.Fetch(effect, duration);
        instance.GetComponentInChildren<StateMachine>()?.SetTrigger(ViewEventType.Start.ToHashLookup());
        var placement = instance.Transform;
        placement.Position = position;
        if (!forceTemplateRotation)
            placement.Rotation = rotation;
        if (ignoreParent || !parent.Alive())
            return instance;
        placement.SetParent(parent);
        if (forceTemplateRotation)
            placement.LocalRotation = effect.Transform.LocalRotation;
        if (forceTemplateScale)
            placement.LocalScale = effect.Transform.LocalScale;
        return instance;
    }
}
