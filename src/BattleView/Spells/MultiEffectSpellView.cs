using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// A spell view that creates additional effects. They receive the view's events and return to their pool together with it.
/// </summary>
public class MultiEffectSpellView : SpellView
{
    private readonly Dictionary<SceneObject, List<SceneObject>> instances = [];

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        foreach (var ofTemplate in instances.Values)
        {
            foreach (var instance in ofTemplate)
                instance.OrNull()?.GetComponentInChildren<StateMachine>()?.SetTrigger(viewEvent.State);
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        foreach (var (template, ofTemplate) in instances)
        {
            foreach (var instance in ofTemplate)
                VFXPool.Instance.Release(template, instance);
            ofTemplate.Clear();
        }
    }

    /// <summary>Creates an effect that stays until it is destroyed or the view ends.</summary>
    protected SceneObject CreateEffect(SceneObject template, Vector3 position, Quaternion? rotation = null)
    {
        var instance = VFXPool.Instance.Fetch(template);
        GetTemplateInstances(template).Add(instance);
        instance.Transform.Position = position;
        if (rotation is { } turn)
            instance.Transform.Rotation = turn;
        instance.GetComponent<StateMachine>()?.SetTrigger(ViewEventType.Start.ToHashLookup());
        return instance;
    }

    protected SceneObject? CreateEffect(float seconds, SceneObject? template, Vector3 position, Quaternion? rotation = null)
    {
        if (!template.Alive())
            return null;
        var instance = CreateEffect(template, position, rotation);
        InvokeWhileShown(seconds, () => DestroyEffect(instance, template));
        return instance;
    }

    protected void DestroyEffect(SceneObject instance, SceneObject template)
    {
        if (GetTemplateInstances(template).Remove(instance))
            VFXPool.Instance.Release(template, instance);
    }

    protected List<SceneObject> GetTemplateInstances(SceneObject template)
    {
        if (!instances.TryGetValue(template, out var ofTemplate))
            instances[template] = ofTemplate = [];
        return ofTemplate;
    }
}
