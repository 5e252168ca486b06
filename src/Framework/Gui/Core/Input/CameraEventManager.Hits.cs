namespace Gloamcraft.Framework;

/// <summary>Finds the component below the pointer, and its tooltip.</summary>
public partial class CameraEventManager
{
    private const float TooltipTimeThreshold = 0.4f;

    private NComponent? cachedNewHitDispatchable;
    private TooltipSourceContext tooltipSourceContext;

    /// <summary>The component that was below the pointer at the previous event.</summary>
    public NComponent? LastHitNComponent { get; private set; }

    /// <summary>
    /// The position of the latest hit test, measured from the top left corner of the screen. Fake events are not included.
    /// </summary>
    public Vector2 LastMousePosition { get; private set; }
    public Ray LastCastedRay { get; private set; }

    /// <summary>Returns the component at a position on the screen. Fake events hit nothing and change nothing.</summary>
    public NComponent? HitObject(Vector2 position, bool isMouseDown)
    {
        if (InputEventManager.Instance.LastEventIsFake)
            return null;
        LastMousePosition = position;
        var hit = EventManagerRaycastUtils.FindHitNComponent(position, Camera, eventLayer, out var ray, out var tooltipSource);
        LastCastedRay = ray;
        if (GuiSettings.Instance.UseTooltips && (isMouseDown || !ReferenceEquals(tooltipSource, tooltipSourceContext.Component)))
            TooltipOverlay.PeekInstance?.HideTooltip();
        tooltipSourceContext.Component = tooltipSource;
        if (DebugRaycastingEnabled)
            EngineLog.Info("newHitComponent = " + hit);
        return cachedNewHitDispatchable = hit;
    }

    private System.Collections.IEnumerator TooltipRoutine()
    {
        while (GuiSettings.Instance.UseTooltips)
        {
            var source = tooltipSourceContext.Component;
            var left = TooltipTimeThreshold - tooltipSourceContext.SecondsSinceLastComponentUpdate;
            if (!source.Alive() || tooltipSourceContext.TooltipShown || !source.HasTooltip)
            {
                yield return new WaitForSeconds(TooltipTimeThreshold);
            }
            else if (left > 0f)
            {
                yield return new WaitForSeconds(left);
            }
            else
            {
                TooltipOverlay.Instance.ShowTooltip(source);
                tooltipSourceContext.TooltipShown = true;
            }
        }
    }
}
