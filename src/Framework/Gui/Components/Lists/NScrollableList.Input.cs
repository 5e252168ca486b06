namespace Gloamcraft.Framework;

/// <summary>
/// Prevents a scroll gesture from selecting an item, and scrolls the list while something is dragged over its edge.
/// </summary>
public partial class NScrollableList
{
    private Vector3 contentPositionOnDragStart;

    /// <summary>Whether the content has moved since the last press.</summary>
    private bool isBeingDragged;

    protected override void OnClicked(EventArgs args)
    {
        if (!isBeingDragged)
            base.OnClicked(args);
    }

    private void SubscribeToDrags()
    {
        SafeSubscribe(MainPanel, MouseEvents.OnDrag, OnMainPanelDragged);
        SafeSubscribe(MainPanel, MouseEvents.OnPress, OnMainPanelPressed);
        Subscribe(DraggableAddon.DragHover, OnDraggedOver);
    }

    private void OnMainPanelPressed(EventArgs args)
    {
        if (args is not PressArgs { IsDown: true })
            return;
        contentPositionOnDragStart = MainPanel.ContentOffset;
        isBeingDragged = false;
    }

    private void OnMainPanelDragged() =>
        isBeingDragged = listenToAllDragEvents || MainPanel.ContentOffset != contentPositionOnDragStart;

    /// <summary>Scrolls faster the closer the pointer is to the edge.</summary>
    private void OnDraggedOver(EventArgs args)
    {
        if (edgeDragSpeed <= 0f)
            return;
        args.Consume();
        var place = Primary(MainPanel.LocalTouchPosition);
        var area = DragAreaSize;
        var panel = PanelSize;
        float speed;
        if (place < area)
            speed = -SpeedAt((area - place) / area);
        else if (place > panel - area)
            speed = SpeedAt((place - (panel - area)) / area);
        else
            return;
        CurrentContentOffset = Scalar.Clamp(
            CurrentContentOffset - speed * Clock.FrameTime, MathF.Min(panel - ContentGroupSize, 0f), 0f);
    }

    private float SpeedAt(float depth) => Scalar.Lerp(edgeDragSpeed, maxEdgeDragSpeed, depth);
}
