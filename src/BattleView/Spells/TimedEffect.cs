using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>An effect that a spell creates on a unit, and that returns to its pool automatically.</summary>
public sealed class TimedEffect
{
    public float duration;
    public SceneObject? template;

    /// <summary>If true, the effect stays at its initial position and does not move with the unit.</summary>
    public bool ignoreParent;
    public bool forceTemplateRotation = true;
    public bool forceTemplateScale = true;

    /// <summary>The delay in seconds. The effect starts immediately if it is 0 or less.</summary>
    public float delaySpawn = -1;

    /// <summary>
    /// Returns null if there is no template or if the effect is delayed. In the second case the host creates it later.
    /// </summary>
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
