/*
 * Two ways to turn a size in pixels into a scale for a 3D object. EditorScalingParams scales a
 * recorded base size in proportion, while Widget3D multiplies the size by a factor per pixel. In
 * both, depth follows the height, because a GUI size has no third dimension.
 */
namespace Gloamcraft.Framework;

/// <summary>Returns the scale at which a 3D object in the GUI fits a size in actual pixels.</summary>
public interface NComponent6DScalingParams
{
    Vector3 TemplateScale(float width, float height);
}

public sealed class EditorScalingParams : SceneBehaviourProxy, NComponent6DScalingParams
{
    [Authored] private float baseWidth;
    [Authored] private float baseHeight;
    [Authored] private Vector3 baseScale = Vector3.One;

    public void SetData(float baseWidth, float baseHeight, Vector3 baseScale)
    {
        this.baseWidth = baseWidth;
        this.baseHeight = baseHeight;
        this.baseScale = baseScale;
    }

    public Vector3 TemplateScale(float width, float height)
    {
        // A base size of 0 or less would make the division meaningless, so that axis keeps its
        // base scale. With a base height of 100, a height of 50 halves y and z.
        var byHeight = baseHeight > 0f ? height / baseHeight : 1f;
        return new Vector3(
            baseWidth > 0f ? baseScale.x * width / baseWidth : baseScale.x, baseScale.y * byHeight, baseScale.z * byHeight);
    }
}

public sealed class Widget3D : SceneBehaviourProxy, NComponent6DScalingParams
{
    [Authored] private float templateSize;
    [Authored] private bool keepAspectRatio = true;
    [Authored] private float aspectRatio = 1f;
    [Authored] private bool flip;

    public bool Flip
    {
        get => flip;
        set => flip = value;
    }

    public Vector3 TemplateScale(float width, float height)
    {
        // With a fixed ratio the width is ignored: templateSize 0.01, height 200 and aspectRatio
        // 1.5 give x = 3 and y = z = 2. A flip negates only x, which mirrors the object.
        var x = keepAspectRatio ? templateSize * height * aspectRatio : templateSize * width;
        return new Vector3(flip ? -x : x, templateSize * height, templateSize * height);
    }
}
