/*
 * Animates colours from three kinds of input. AnimateColorBase blends between two colours by the
 * progress it gets from AnimateOverTimeBase and hands the result to SetColorTo, which its
 * subclasses override to write it to renderers or to a widget. AnimateColorMovement instead steps
 * its own stored colour forwards or backwards in the late update, depending on whether the object
 * moves. AnimateAlphaCameraPosition keeps no running state and works out the alpha anew when a
 * camera is about to draw the object. The classes that write to materials also destroy them in
 * EngineDestroy.
 */
namespace Gloamcraft.Framework;

public abstract class AnimateColorBase : AnimateOverTimeBase
{
    [Authored] private Color startColor;
    [Authored] private Color endColor;

    public virtual void SetColorToStartColor() => SetColorTo(startColor);

    public virtual void SetColorToEndColor() => SetColorTo(endColor);

    public void SetStartColorTo(Color color) => startColor = color;

    public void SetEndColorTo(Color color) => endColor = color;

    protected virtual void SetColorTo(Color color)
    {
    }

    protected override void EngineEnable()
    {
        // The start colour is shown as soon as the component is enabled, even while a start offset
        // still holds back the first ApplyProgress.
        base.EngineEnable();
        SetColorTo(startColor);
    }

    /// <summary>Rounds each channel to whole steps of 1/255.</summary>
    protected override void ApplyProgress(float progress) => SetColorTo(new Color(
        Channel(startColor.r, endColor.r, progress), Channel(startColor.g, endColor.g, progress),
        Channel(startColor.b, endColor.b, progress), Channel(startColor.a, endColor.a, progress)));

    /// <summary>
    /// Blends in whole numbers from 0 to 255, and the cast cuts off the fraction. From 0 to 1 at
    /// progress 0.5 this gives 127.5, then 127, and returns 127 / 255, about 0.498.
    /// </summary>
    private static float Channel(float from, float to, float progress) => (int)Blend(Byte(from), Byte(to), progress) / 255f;

    /// <summary>
    /// Channels outside 0 to 1 are clamped here, so a blend can't pass on brighter values, while
    /// SetColorToStartColor and SetColorToEndColor hand over the colour unchanged.
    /// </summary>
    private static int Byte(float channel) => (int)(Math.Clamp(channel, 0f, 1f) * 255f);
}

public class AnimateRendererColor : AnimateColorBase
{
    [Authored] private Renderer? renderer;
    [Authored] private List<Renderer> renderersList = [];
    [Authored] private string colorVariableName = "_Color";
    [Authored] private ColorBlendMode colorBlendMode;
    /// <summary>
    /// Holds the colours found at awake, in the order of renderersList. Both lists are read by the
    /// same index, so that order must not change afterwards.
    /// </summary>
    private readonly List<Color> initialColors = [];
    private Color initialColor;

    public enum ColorBlendMode
    {
        Overwrite = 0,
        Multiply = 1,
        Additive = 2,
        Subtract = 3,
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        try
        {
            if (renderer.Alive())
                initialColor = renderer.Material!.GetColor(colorVariableName);
            foreach (var listed in renderersList)
                initialColors.Add(listed.Material!.GetColor(colorVariableName));
        }
        catch (Exception e)
        {
            throw new InvalidOperationException("Shader and property name do not much for " + SceneObject.Name, e);
        }
    }

    protected override void SetColorTo(Color color)
    {
        if (renderer.Alive())
            renderer.Material!.SetColor(colorVariableName, Mix(initialColor, color));
        // Counts the stored colours and not the renderers, so a renderer whose initial colour
        // hasn't been read is left alone.
        for (var i = 0; i < initialColors.Count; i++)
            renderersList[i].Material!.SetColor(colorVariableName, Mix(initialColors[i], color));
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        renderer.OrNull()?.Material.Destroy();
        foreach (var listed in renderersList)
            listed.OrNull()?.Material.Destroy();
    }

    /// <summary>
    /// Mixes with the colour stored at awake and not with the current one, so the effect doesn't
    /// build up from frame to frame. Sums and differences aren't clamped here: 0.8 and 0.4 give 1.2
    /// with Additive. Overwrite takes the default branch.
    /// </summary>
    private Color Mix(Color old, Color color) => colorBlendMode switch
    {
        ColorBlendMode.Multiply => new(old.r * color.r, old.g * color.g, old.b * color.b, old.a * color.a),
        ColorBlendMode.Additive => new(old.r + color.r, old.g + color.g, old.b + color.b, old.a + color.a),
        ColorBlendMode.Subtract => new(old.r - color.r, old.g - color.g, old.b - color.b, old.a - color.a),
        _ => color,
    };
}

public class AnimateWidgetColor : AnimateColorBase
{
    private UIWidget? widget;
    private bool searched;

    /// <summary>Sets the colour and keeps the widget's alpha.</summary>
    protected override void SetColorTo(Color color)
    {
        // The lookup runs once, on the first colour change, and its result is kept even when no
        // widget was found.
        if (!searched)
            widget = GetComponent<UIWidget>();
        searched = true;
        if (widget.Alive())
            widget.Color = color.GetWithAlpha(widget.Color.a);
    }
}

/// <summary>Blends to another colour while the object moves.</summary>
public class AnimateColorMovement : MovementAnimator
{
    [Authored] private Color activeColor;
    [Authored] private Color inactiveColor;
    [Authored] private string colorParamName = "_Color";
    [Authored] private List<Renderer> renderersList = [];
    [Authored] private float transitionTime = 1f;
    private Color currentColor;

    protected override void OnActiveUpdate() => Move(Clock.FrameTime / transitionTime);

    protected override void OnInactiveUpdate() => Move(-Clock.FrameTime / transitionTime);

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        foreach (var renderer in renderersList)
            renderer.OrNull()?.Material.Destroy();
    }

    /// <summary>
    /// The share is the part of the full colour difference to cover in this frame, and a negative
    /// one leads back to the inactive colour. A frame of 0.02 seconds with a transitionTime of 0.5
    /// gives 0.04, or 4 percent.
    /// </summary>
    private void Move(float share)
    {
        currentColor = new Color(
            currentColor.r + (activeColor.r - inactiveColor.r) * share,
            currentColor.g + (activeColor.g - inactiveColor.g) * share,
            currentColor.b + (activeColor.b - inactiveColor.b) * share,
            currentColor.a + (activeColor.a - inactiveColor.a) * share)
            .Clamp(inactiveColor, activeColor);
        foreach (var renderer in renderersList)
            renderer.Material!.SetColor(colorParamName, currentColor);
    }
}

/// <summary>Sets the alpha by the camera's angle and distance.</summary>
public class AnimateAlphaCameraPosition : Component
{
    [Authored] private AnimationCurve angleCurve = new();
    [Authored] private AnimationCurve distanceCurve = new();
    [Authored] private string colorParameterName = "_Color";
    [Authored] private Vector3 useAxis = new(1f, 1f, 1f);
    private Renderer? renderer;
    private int colorParam = -1;

    protected override void EngineAwake()
    {
        renderer = GetComponent<Renderer>();
        colorParam = ShaderProperty.Id(colorParameterName);
    }

    protected override void EngineWillBeDrawn(Camera camera)
    {
        if (!renderer.Alive())
            return;
        var way = Transform.Position - camera.Transform.Position;
        // The axis factors apply to both directions before the angle is measured. A factor of 0
        // for y, for example, makes the angle ignore height, while the distance below still uses
        // the full vector.
        var a = way.Multiply(useAxis).Normalized;
        var b = camera.Transform.Forward.Multiply(useAxis).Normalized;
        // The angle is 0 when the camera looks straight at the object. Rounding can push the dot
        // product of two unit vectors slightly past 1, where Acos would return NaN, hence the
        // clamp. The division turns radians into degrees.
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(a, b), -1f, 1f)) / MathUtil.AnglesToRadians;
        var alpha = angleCurve.Evaluate(angle) * distanceCurve.Evaluate(way.Length);
        renderer.Material!.SetColor(colorParam, renderer.SharedMaterial!.GetColor(colorParam).GetWithAlpha(alpha));
    }

    protected override void EngineDestroy() => renderer.OrNull()?.Material.Destroy();
}
