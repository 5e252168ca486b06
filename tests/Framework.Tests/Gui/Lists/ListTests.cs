/*
 * Tests how a list creates, reuses and selects its renderers. The constructor shows a list whose
 * template is a Cell and records its selection and click events as text, in the order they arrive.
 * Tests then set DataProvider, which fills the renderers at once, and send mouse events through
 * Click. Cell adds a second record of its Select and Deselect calls, and can fail on purpose.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public sealed class ListTests : IDisposable
{
    private readonly LayoutStage stage = new();
    private readonly NList list;
    private readonly List<string> events = [];

    public ListTests()
    {
        var shown = stage.Show("""
            <Object><NGroup/>
              <Object name="List"><NList rendererTemplate="@Cell"/><NVerticalLayout/></Object>
              <Object name="Cell"><Cell width="100" height="20"/></Object>
            </Object>
            """);
        list = (NList)shown.FindChildByPath(["List"])!;
        list.Subscribe(NBaseList.SelectionChanged, args =>
        {
            var change = (NBaseList.SelectionChangedEventArgs)args;
            events.Add($"{change.OldIndex}>{change.NewIndex}");
        });
        list.Subscribe(
            NBaseList.ItemRendererClicked, args => events.Add($"click {((NBaseList.ItemRendererEventArgs)args).Index}"));
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void List_has_one_renderer_for_each_item_and_reuses_them()
    {
        list.DataProvider = new[] { "a", "b", "c", "d", "e" };
        var before = list.Renderers.ToArray();
        Assert.Equal("0 20 40 60 80", string.Join(" ", before.Select(cell => (int)cell.Y)));
        list.DataProvider = new[] { "x", "y" };
        Assert.Equal("x y", string.Join(" ", list.Renderers.Select(cell => cell.Data)));
        // A spare renderer is hidden and also leaves the layout, so it takes up no room in the
        // column.
        Assert.False(before[4].Visible || before[4].IncludeInLayout);
        list.DataProvider = new[] { "p", "q", "r", "s" };
        // Growing to four items must bring back the very same renderers in the same order,
        // including hidden ones.
        Assert.Equal(before[..4], list.Renderers);
        Assert.Equal("ItemRenderer003", list.Renderers[3].Name);
        Assert.True(list.Renderers[3].IsLast);
    }

    [Fact]
    public void Click_selects_an_item_and_a_second_one_can_deselect_it()
    {
        list.DataProvider = new[] { "a", "b", "c" };
        list.DeselectOnDoubleSelect = true;
        Click(2);
        Click(1);
        Click(1);
        list.UseManualSelection = true;
        Click(0);
        // The selection event comes before the click event. With manual selection on, a click is
        // still reported but selects nothing.
        Assert.Equal(["-1>2", "click 2", "2>1", "click 1", "1>-1", "click 1", "click 0"], events);
        Assert.Equal("+c-c+b-b", Cell.Log);
    }

    [Fact]
    public void Failing_renderer_is_reported_and_keeps_its_item()
    {
        // The expected message is announced before the data is set, because the renderer fails
        // inside that assignment.
        stage.Host.Expect("Exception during NRenderer.DataChanged, for data = bad");
        list.DataProvider = new[] { "bad", "good" };
        Assert.Equal("bad good", string.Join(" ", list.Renderers.Select(cell => cell.Data)));
    }

    private void Click(int index)
    {
        var cell = list.Renderers[index];
        cell.Dispatch(MouseEvents.OnPress, new PressArgs(cell, true, default, true, true));
        cell.Dispatch(MouseEvents.OnClick, new ClickArgs(cell, false, true, true));
    }
}

public sealed class Cell : NRenderer
{
    /// <summary>
    /// Static, so that the cells of a list write to one log.
    /// </summary>
    public static string Log { get; private set; } = "";

    public override void Select() => Log += "+" + Data;
    public override void Deselect() => Log += "-" + Data;

    protected override void OnAwake()
    {
        base.OnAwake();
        // Each waking cell clears the log, so a test must create its renderers before the calls it
        // wants to read.
        Log = "";
    }

    protected override void DataChanged()
    {
        if (Data is "bad")
            throw new FormatException();
    }
}
