/*
 * Blends the local scale of its own object by the progress from AnimateOverTimeBase, and then
 * resizes the optional group, which thus finds the new scale already set.
 */
namespace Gloamcraft.Framework;

public class AnimateScale : AnimateOverTimeBase
{
    [Authored] private Vector3 startScale;
    [Authored] private Vector3 endScale;
    [Authored] private NGroup? group;

    public Vector3 StartScale
    {
        get => startScale;
        set => startScale = value;
    }

    public Vector3 EndScale
    {
        get => endScale;
        set => endScale = value;
    }

    protected override void ApplyProgress(float progress)
    {
        Transform.LocalScale = Blend(startScale, endScale, progress);
        group.OrNull()?.Resize();
    }
}
