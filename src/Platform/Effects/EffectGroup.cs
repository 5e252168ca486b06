namespace Gloamcraft.Platform;

/// <summary>
/// Colours, fades and ends all particles and trails on and below its object at once, so that one template serves in many
/// colours and one curve of a clip ends an effect of many layers. Groups within groups multiply.
/// </summary>
public sealed class EffectGroup : Component
{
    [Authored] public Color Tint = Color.White;
    [Authored] public float Alpha = 1;

    /// <summary>While it is off no particles begin, and those that were held live their lives to the end.</summary>
    [Authored] public bool Emission = true;

    private EffectGroup? outer;

    /// <summary>The nearest group on or above an object.</summary>
    internal static EffectGroup? Around(Transform? transform)
    {
        for (; transform != null; transform = transform.Parent)
        {
            if (transform.SceneObject.GetComponent<EffectGroup>() is { } group)
                return group;
        }

        return null;
    }

    internal static Color ColorOf(EffectGroup? group) =>
        group.Alive() ? group.Tint.WithAlpha(group.Tint.a * group.Alpha) * ColorOf(group.outer) : Color.White;

    internal static bool Emits(EffectGroup? group) => !group.Alive() || (group.Emission && Emits(group.outer));

    protected internal override void EngineAwake() => outer = Around(Transform.Parent);
}
