namespace Gloamcraft.BattleView;

/// <summary>Pools effects by template, and returns effects with a limited duration automatically.</summary>
public sealed class VFXPool : GenericSingleton<VFXPool>
{
    /// <summary>
    /// Large enough for one effect on every unit of a crowded field, so that returning effects does not allocate memory.
    /// </summary>
    private const int RoomInPool = 64;

    private readonly Dictionary<SceneObject, Stack<VfxPoolingData>> pools = [];
    private readonly List<TimedFetch> timed = [];
    private SceneObject? parent;

    private SceneObject Parent => parent.OrNull() ?? (parent = ViewPool.NewHome("VFX"));

    /// <summary>Drops the pooled effects, because they are destroyed together with their scene.</summary>
    public static void ClearLeakyInstances()
    {
        Scenes.SceneUnloaded -= Forget;
        Scenes.SceneUnloaded += Forget;
        Instance.Clear();
    }

    /// <summary>The caller must release the effect.</summary>
    public SceneObject Fetch(SceneObject template) => Take(template).SceneObject;

    /// <summary>The effect is released automatically after the given number of seconds.</summary>
    public SceneObject Fetch(SceneObject template, float seconds)
    {
        var instance = Take(template);
        timed.Add(new TimedFetch(template, instance, instance.Use, seconds));
        return instance.SceneObject;
    }

    /// <summary>Plays an effect at a position for some seconds. Has no effect if the template is null.</summary>
    public SceneObject? Show(SceneObject? template, float seconds, Vector3 position, Quaternion? rotation = null)
    {
        if (!template.Alive())
            return null;
        var effect = Fetch(template, seconds);
        effect.Transform.Position = position;
        effect.Transform.Rotation = rotation ?? template.Transform.LocalRotation;
        return effect;
    }

    public void Release(SceneObject template, SceneObject? instance)
    {
        if (!instance.Alive() || instance.AddComponentIfDoesntExist<VfxPoolingData>() is not { IsIdle: false } data)
            return;
        if (instance.Transform.Parent != Parent.Transform)
        {
            instance.Transform.SetParent(Parent.Transform, keepWorldPlacement: false);
            instance.Transform.LocalScale = template.Transform.LocalScale;
        }

        PoolOf(template).Push(data);
        data.OnRelease();
    }

    public void Clear()
    {
        parent = null;
        pools.Clear();
        timed.Clear();
    }

    internal void UpdateTimedFetches(float dT)
    {
        for (var i = timed.Count - 1; i >= 0; i--)
        {
            var fetch = timed[i] = timed[i] with { TimeLeft = timed[i].TimeLeft - dT };
            if (fetch.TimeLeft >= 0)
                continue;
            timed.RemoveAt(i);
            // An effect that was released early may already be in use elsewhere.
            if (fetch.Instance.Alive() && fetch.Instance.Use == fetch.Use)
                Release(fetch.Template, fetch.Instance.SceneObject);
        }
    }

    /// <summary>
    /// The pools must not be cleared when a scene on top of the battle is unloaded, because active effects still have to
    /// return to them.
    /// </summary>
    private static void Forget(Scene unloaded)
    {
        if (!Instance.parent.Alive())
            Instance.Clear();
    }

    private VfxPoolingData Take(SceneObject template)
    {
        var instance = VfxPoolingData.TakeIdle(PoolOf(template))
            ?? NTools.InstantiateTemplate(Parent, template).AddComponentIfDoesntExist<VfxPoolingData>();
        instance.OnFetch();
        return instance;
    }

    private Stack<VfxPoolingData> PoolOf(SceneObject template) =>
        pools.TryGetValue(template, out var pool) ? pool : pools[template] = new(RoomInPool);

    private readonly record struct TimedFetch(SceneObject Template, VfxPoolingData Instance, int Use, float TimeLeft);
}
