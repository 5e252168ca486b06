namespace Gloamcraft.Framework;

/// <summary>
/// Fades a component near the edge of a scrolled page. It is used for content that the panel can't clip, such as 3D objects.
/// </summary>
public sealed class FadesAtEdge : Addon<NComponent>
{
    /// <summary>The length of the zone in which the component fades.</summary>
    [Authored] private Dimension distance = new(40);

    private NDraggableContentHolder? page;

    protected override void EngineStart()
    {
        base.EngineStart();
        page = MyComponent.GetComponentInParents<NDraggableContentHolder>(true);
    }

    protected override void EngineLateUpdate()
    {
        if (!page.Alive() || page.Height <= 0)
            return;
        var top = page.PivotPosition(0, 0).y;
        var bottom = page.PivotPosition(0, 1).y;
        var fade = distance * (top - bottom) / page.Height;
        var room = MathF.Min(top - MyComponent.PivotPosition(0, 0).y, MyComponent.PivotPosition(0, 1).y - bottom + fade);
        MyComponent.Alpha = Scalar.Clamp01(room / fade);
    }
}
