using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows a line from the first target to each of the others.</summary>
public sealed class CastSpellLinkedStarView : CastSpellView
{
    private const float RayWidth = 0.2f;

    /// <summary>The template of a line. It must be one unit long and run from its origin along z.</summary>
    [Authored(Required = true)] private SceneObject rectangleTemplate;

    private readonly List<SceneObject> rays = [];

    protected override void OnUpdate(Spell spell, float dT)
    {
        var targets = spell.Targets;
        while (rays.Count < targets.Count - 1)
        {
            rays.Add(Platform.Content.Clone(rectangleTemplate));
            Markers.Tint(rays[^1].GetComponentInChildren<Renderer>()!, spell);
        }

        for (var i = 0; i < rays.Count; i++)
        {
            rays[i].Active = i + 1 < targets.Count;
            if (rays[i].Active)
                Span(rays[i].Transform, targets[0].Position.ToWorldPosition(0), targets[i + 1].Position.ToWorldPosition(0));
        }
    }

    protected override void EngineDestroy()
    {
        foreach (var ray in rays)
            ray.Destroy();
        base.EngineDestroy();
    }

    private static void Span(Transform ray, Vector3 from, Vector3 to)
    {
        ray.Position = from;
        ray.Forward = to - from;
        ray.LocalScale = new Vector3(RayWidth, 1, Vector3.Distance(from, to));
    }
}
