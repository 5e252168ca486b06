/*
 * Animates the alpha, position or scale of NComponents over time. AnimateOverTimeBase supplies the
 * progress, and the subclasses turn it into a value with Blend and write it to the component. The
 * target is either assigned beforehand or looked up on the same object in OnStart, which runs
 * before the first update applies anything. AnimateMultipleNComponentAlpha reuses the alpha range
 * of its base class but writes to its own list.
 */
namespace Gloamcraft.Framework;

public abstract class AnimateNComponentBase : AnimateOverTimeBase
{
    [Authored] protected NComponent component;

    public NComponent MyComponent => component;

    protected override void OnStart()
    {
        // An assigned component takes precedence. Without one, the object itself must carry an
        // NComponent, because the subclasses that write to this field don't check it for null.
        if (!component.Alive())
            component = GetComponent<NComponent>()!;
    }
}

public class AnimateNComponentAlpha : AnimateNComponentBase
{
    [Authored] private float startAlpha;
    [Authored] private float endAlpha;

    public float StartAlpha
    {
        get => startAlpha;
        set => startAlpha = Math.Clamp(value, 0f, 1f);
    }

    public float EndAlpha
    {
        get => endAlpha;
        set => endAlpha = Math.Clamp(value, 0f, 1f);
    }

    protected override void ApplyProgress(float progress) => SetAlpha(component, Blend(startAlpha, endAlpha, progress));

    /// <summary>Sets the alpha, unless the component is hidden.</summary>
    protected static void SetAlpha(NComponent target, float alpha)
    {
        // A hidden component keeps its old alpha, and catches up at the next progress that is
        // applied after it is shown.
        if (target.Visible)
            target.Alpha = alpha;
    }
}

public class AnimateMultipleNComponentAlpha : AnimateNComponentAlpha
{
    [Authored] private List<NComponent> myComponents = [];

    public void Add(NComponent added) => myComponents.Add(added);

    public void Remove(NComponent removed) => myComponents.Remove(removed);

    protected override void ApplyProgress(float progress)
    {
        var alpha = Blend(StartAlpha, EndAlpha, progress);
        // The inherited component isn't written to unless it is in the list too. Add and Remove
        // must not be called from within this loop, since changing a list ends its enumeration
        // with an exception.
        foreach (var target in myComponents)
            SetAlpha(target, alpha);
    }
}

public class AnimateNComponentPosition : AnimateNComponentBase
{
    [Authored] private Vector2 from;
    [Authored] private Vector2 to;

    protected override void ApplyProgress(float progress) =>
        component.MoveTo(Blend(from.x, to.x, progress), Blend(from.y, to.y, progress));
}

public class AnimateNComponentPositionX : AnimateNComponentBase
{
    [Authored] private float from;
    [Authored] private float to;

    protected override void ApplyProgress(float progress) => component.X = Blend(from, to, progress);
}

public class AnimateNComponentPositionY : AnimateNComponentBase
{
    [Authored] private float from;
    [Authored] private float to;

    protected override void ApplyProgress(float progress) => component.Y = Blend(from, to, progress);
}

public class AnimateNComponentScale : AnimateNComponentBase
{
    [Authored] private Vector3 startScale;
    [Authored] private Vector3 endScale;
    [Authored] private bool changePosition;
    private Vector3? startPosition;

    protected override void ApplyProgress(float progress)
    {
        var scale = Blend(startScale, endScale, progress);
        // Leaves early when the scale is practically unchanged, for example after a clamped
        // animation has reached its end, which saves the invalidation of the position.
        if ((scale - component.Transform.LocalScale).Length <= 0.0001f)
            return;
        component.Transform.LocalScale = scale;
        if (changePosition)
            KeepCentre(scale);
        component.InvalidatePosition();
    }

    /// <summary>Moves the component so that it scales around its centre. Its origin is the top left corner.</summary>
    private void KeepCentre(Vector3 scale)
    {
        // The position is remembered once, before the first shift, so that later shifts start from
        // the same place and don't add up.
        startPosition ??= component.Transform.LocalPosition;
        // The y part is negative because the component extends downwards from its top left corner.
        // At 100 by 40 and a scale of 1.5, half is (50, -20), and the shift is (-25, 10).
        var half = new Vector3(component.Width * 0.5f, component.Height * -0.5f, 0f);
        Transform.LocalPosition = startPosition.Value - half.Multiply(scale - new Vector3(1f, 1f, 1f));
    }
}
