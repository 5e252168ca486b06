namespace Gloamcraft.Client;

/// <summary>Decides whether a movement that starts on a card drags the card or scrolls the list.</summary>
public partial class CardListDraggable : DraggableWithRendererTemplateAddon
{
    /// <summary>In seconds. A drag that ends on its own card within this time is treated as a click.</summary>
    private const float FakeTapThreshold = 0.5f;
    private const float SecondsUntilDrag = 0.25f;
    private static readonly Dimension DragThreshold = new(0f, 3f);

    private NDraggableContentHolder? draggablePanel;

    /// <summary>The area onto which the card can be dropped.</summary>
    public NGroup? DropTarget { get; set; }

    protected override void EngineStart()
    {
        base.EngineStart();
        draggablePanel = GetComponentInParents<NDraggableContentHolder>();
    }

    protected override bool ShouldStartDragging(DragArgs args)
    {
        var mayBeScrolling =
            draggablePanel?.WouldScroll(args) == true && !InRightDirection(args.TotalDelta, DropTarget, MyComponent);
        if (args.Delta == Vector2.Zero || mayBeScrolling)
            return base.ShouldStartDragging(args);
        return TimeSinceDragStarted > SecondsUntilDrag || args.TotalDelta.Length > DragThreshold.ActualValue;
    }

    protected override bool IsInThresholdArea(DragArgs? args) =>
        base.IsInThresholdArea(args) || InRightDirection(args!.TotalDelta, MyComponent, DropTarget);

    protected override void OnDragEnded()
    {
        base.OnDragEnded();
        if (LastHoveredNComponent == MyComponent && TimeSinceDragStarted < FakeTapThreshold)
            ((BaseCardRenderer)MyComponent).Tap();
    }

    protected override void DestroyDraggedObject()
    {
        if (DraggedObject.OrNull() is EditDeckDraggable copy)
            copy.DestroyDelayed();
        else
            base.DestroyDraggedObject();
    }

    protected override void Fill()
    {
        var copy = (NRenderer)DraggedObject!;
        copy.Data = ((NRenderer)MyComponent).Data;
        copy.ForceResize();
        copy.Enabled = false;
    }
}
