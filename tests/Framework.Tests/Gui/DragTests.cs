namespace Gloamcraft.Framework.Tests;

/// <summary>Tests a card on the left that can be dragged to a place on the right.</summary>
public sealed class DragTests : IDisposable
{
    private readonly LayoutStage stage = new();
    private readonly NComponent card;
    private readonly NComponent place;
    private readonly DraggableAddon drag;
    private readonly List<string> heard = [];

    public DragTests()
    {
        var field = stage.Show("""
            <Object><NGroup width="1200" height="800"/>
              <Object name="Card" pos="100 -100"><NComponent width="100" height="100" clickable="true"/><DraggableAddon/></Object>
              <Object name="Place" pos="600 -100">
                <NComponent width="200" height="200" clickable="true"/><DropTargetAddon/></Object>
            </Object>
            """);
        field.MoveTo(0f, 0f);
        card = field.FindChildByPath(["Card"])!;
        place = field.FindChildByPath(["Place"])!;
        drag = card.GetComponent<DraggableAddon>()!;
        foreach (var type in new[] { DraggableAddon.DragStarted, DraggableAddon.DragEnded })
            card.Subscribe(type, () => heard.Add(type == DraggableAddon.DragStarted ? "started" : "ended"));
        place.Subscribe(DropTargetAddon.DragHoverTargetChanged, args =>
            heard.Add(((DragHoverTargetChangedEventArgs)args).HoveredDropTarget == null ? "left" : "over"));
        place.Subscribe(DropTargetAddon.DroppedOn, () => heard.Add("dropped"));
    }

    private string Heard => string.Join(" ", heard);
    private int Copies => drag.DraggableObjectHolder.NTransform.Count;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Drag_starts_after_holding_and_can_be_dropped()
    {
        Hold(150f, 150f);
        Assert.True(drag.DragHasStarted);
        Assert.False(card.Visible);
        Move(700f, 200f);
        Assert.Equal(NComponent.UIState.DraggedOver, place.CurrentUIState);
        Assert.InRange((drag.DraggedObject!.Transform.ScreenPosition() - new Vector2(700f, 200f)).Length, 0f, 1f);
        Release();
        Assert.Equal("started over ended left dropped", Heard);
        AssertAllIsBack();
    }

    [Fact]
    public void Quick_swipe_starts_no_drag()
    {
        stage.Host.Drag(new Vector2(150f, 150f), new Vector2(350f, 150f), 0.1);
        Assert.Equal("", Heard);
        Hold(150f, 150f);
        Assert.Equal("started", Heard);
    }

    [Theory]
    [InlineData("cancel", "started over ended left")]
    [InlineData("disable", "started over ended left")]
    [InlineData("block", "started over ended left")]
    public void Interrupted_drag_drops_nothing(string end, string expected)
    {
        Hold(150f, 150f);
        Move(700f, 200f);
        if (end == "cancel")
            drag.CancelDrag();
        else if (end == "disable")
            drag.EngineEnabled = false;
        else
            InputEventManager.Instance.BlockMouseInput();
        Release();
        Assert.Equal(expected, Heard);
        AssertAllIsBack();
    }

    [Fact]
    public void Cancelled_drag_restarts_only_with_a_new_press()
    {
        Hold(150f, 150f);
        drag.CancelDrag();
        Move(700f, 200f);
        Assert.Equal("started ended", Heard);
        Release();
        Hold(150f, 150f);
        Assert.Equal("started ended started", Heard);
    }

    [Fact]
    public void Destroying_a_dragged_component_removes_its_copy()
    {
        Hold(150f, 150f);
        Move(700f, 200f);
        card.SceneObject.Destroy();
        stage.Host.Step(frames: 2);
        Assert.Equal(0, Copies);
        Assert.Equal(NComponent.UIState.Normal, place.CurrentUIState);
        Assert.EndsWith("left", Heard);
        Release();
    }

    private void AssertAllIsBack()
    {
        stage.Host.Step();
        Assert.True(card.VisibleAndEnabled);
        Assert.Equal(NComponent.UIState.Normal, card.CurrentUIState);
        Assert.Equal(NComponent.UIState.Normal, place.CurrentUIState);
        Assert.Equal(0, Copies);
    }

    private void Hold(float x, float y)
    {
        Input.ReportMove(x, y);
        Input.ReportButton(0, true);
        stage.Host.Step(0.05, 12);
    }

    private void Move(float x, float y)
    {
        Input.ReportMove(x, y);
        stage.Host.Step(frames: 3);
    }

    private void Release()
    {
        Input.ReportButton(0, false);
        stage.Host.Step(frames: 2);
    }
}
