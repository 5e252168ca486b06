/*
 * Starts a windowless host with a manual clock for each test, builds a root component in it, and
 * stops the host in Dispose. Tests hang components below the root with Child, change them and read
 * positions, state or events back, either at once or after Step has run a frame. Because the clock
 * is manual, frames pass only through Step. The host and the display monitor are static state, so
 * the constructor must refresh the monitor before it creates the root, whose size is taken from
 * the screen.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

/// <summary>Tests the component tree and layouts on a screen of 1600 x 1000, where a scaled pixel is 1.25 pixels.</summary>
public sealed class GuiTreeTests : IDisposable
{
    private readonly NRoot root;

    public GuiTreeTests()
    {
        // ManualClock leaves the frames to Step, and the empty FirstScene together with the empty
        // callback adds no content, so the tree holds just what a test creates.
        Host.Start(
            new HostOptions { Mode = HostMode.None, Width = 1600, Height = 1000, ManualClock = true, FirstScene = "" },
            () => { });
        // The display monitor is static and may still have the screen size of another test.
        NEngineProxy.Initialize();
        Step();
        // The display monitor is static and may still have the screen size of another test.
        DisplayChangeMonitor.Instance.UpdateScreenSize();
        root = NRootCreator.CreateNRoot(5, "Root");
        Step();
    }

    /// <summary>
    /// The host is static, so it has to be stopped before the next test's constructor starts
    /// another one.
    /// </summary>
    public void Dispose() => Host.Stop();

    [Fact]
    public void Root_fills_the_screen_in_pixels()
    {
        Assert.Equal((1600f, 1000f), (root.Width, root.Height));
        // Local coordinates start at the top left corner and y grows upwards, so (800, -500) is
        // the middle of a 1600 x 1000 screen, which must lie at the world origin.
        Assert.True(root.Transform.TransformPoint(new Vector3(800, -500)).Length < 0.001f);
        // 40 scaled pixels times 1.25 give 50 real pixels. NominalInSp keeps the value from before
        // this scaling.
        Assert.Equal(50f, new Dimension(40f).ActualValue, 3);
        Assert.Equal(40f, Dimension.Parse("40 2.5mm").NominalInSp);
    }

    /// <summary>
    /// The two cases hide the root in different ways: by deactivating its scene object, or by
    /// hiding the component while the object stays active.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Root_that_was_hidden_while_the_window_was_resized_fills_it(bool isInactive)
    {
        void Show(bool isShown)
        {
            if (isInactive)
                root.SceneObject.Active = isShown;
            else
                root.VisibleAndEnabled = isShown;
        }

        Show(false);
        Window.Resize(800, 600);
        // The resize is given 20 frames to be noticed while the root is hidden. After it is shown
        // again, a single frame must be enough to take over the new size.
        for (var frame = 0; frame < 20; frame++)
            Step();
        Show(true);
        Step();
        Assert.Equal((800f, 600f), (root.Width, root.Height));
    }

    [Fact]
    public void Relative_widths_share_the_room_of_a_row()
    {
        var group = Child<NGroup>(root, "Row");
        group.SetLayout<NHorizontalLayout>().HorizontalGap = 10f;
        // The shares 1, 2 and 1 divide what the gaps leave: 430 - 2 * 10 = 410, so one share is
        // 102.5 and the middle child gets 205. Each child starts 10 after the end of the one
        // before, at 0, 112.5 and 327.5.
        var children = new[] { 1f, 2f, 1f }.Select((share, i) =>
        {
            var child = Child<NComponent>(group, "Child" + i);
            child.AddSettings<NRelativeSettings>().Width.SetRelative(share);
            child.Height = 30f;
            return child;
        }).ToArray();
        group.Resize(430f, 200f);
        Assert.Equal([(0f, 102.5f), (112.5f, 205f), (327.5f, 102.5f)], children.Select(child => (child.X, child.Width)));

        group.ContentPaddingLeft = 30f;
        ((NHorizontalLayout)group.Layout).VerticalAlignOfChildren = NLayout.VerticalAlignType.Bottom;
        // An excluded child takes neither a share nor a gap. With the left padding of 30, 430 - 30
        // - 10 = 390 is split 1 to 2 into 130 and 260, and the second child starts at 30 + 130 +
        // 10 = 170.
        children[2].IncludeInLayout = false;
        // The group keeps its size of 430 x 200, so the layout is forced to run again with the
        // changed settings.
        group.ForceResize();
        Assert.Equal([(30f, 130f), (170f, 260f)], children.Take(2).Select(child => (child.X, child.Width)));
        // Aligned to the bottom, a child 30 high starts at 200 - 30 = 170.
        Assert.Equal(170f, children[0].Y, 3);
    }

    [Fact]
    public void Offsets_and_aspect_ratio_place_a_child_of_an_absolute_layout()
    {
        var group = Child<NGroup>(root, "Group");
        group.SetLayout<NAbsoluteLayout>();
        var child = Child<NComponent>(group, "Child");
        var settings = child.AddSettings<NLayoutSettings>();
        settings.LeftOffset.SetAbsolute(10f);
        settings.RightOffset.SetAbsolute(10f);
        settings.AspectRatio = 2f;
        group.Resize(300f, 100f);
        // The offsets fix the width at 300 - 10 - 10 = 280, and the ratio of 2 makes the height
        // 140. No vertical offset is set, so the child is centred and sticks out on both sides:
        // (100 - 140) / 2 = -20.
        Assert.Equal((10f, -20f, 280f, 140f), (child.X, child.Y, child.Width, child.Height));
        settings.RotateClockwise();
        settings.RotateCounterClockwise();
        // The two rotations must cancel out, leaving the offsets on the left and right edges.
        Assert.True(settings.LeftAndRightOffsetSet);
    }

    [Fact]
    public void State_is_passed_down_the_tree()
    {
        var group = Child<NGroup>(root, "Group");
        var child = Child<NComponent>(group, "Child");
        var states = new List<NComponent.UIState>();
        child.Subscribe(NComponent.UIStateChanged, args => states.Add(((NComponent.UIStateChangedEventArgs)args).NewState));
        Step();
        group.Alpha = 0.5f;
        child.Alpha = 0.5f;
        // Alpha values multiply down the tree: 0.5 * 0.5 = 0.25.
        Assert.Equal(0.25f, child.GlobalAlpha);
        group.Visible = false;
        group.Enabled = false;
        group.Enabled = false;
        Assert.False(child.GlobalVisible);
        // The child hears of its parent's change, but only once: hiding the group sends no state
        // event, and disabling it a second time changes nothing.
        Assert.Equal([NComponent.UIState.Disabled], states);
        group.VisibleAndEnabled = true;
        Assert.True(child.GlobalVisible && child.GlobalIsEnabled);

        var other = Child<NGroup>(root, "Other");
        child.Parent = other;
        // The new parent has full alpha, so only the child's own 0.5 is left. The move must also
        // update the child collections of both groups.
        Assert.Equal(0.5f, child.GlobalAlpha);
        Assert.Equal([child], other.NTransform);
        Assert.Empty(group.NTransform);
    }

    /// <summary>
    /// A child that is being destroyed still sends events to its parents, and each group above it is asked for its own parent.
    /// </summary>
    [Fact]
    public void Destroyed_component_does_not_return_to_the_tree()
    {
        var popup = Child<NGroup>(root, "Popup");
        // The helper asks for the popup's parent during destruction. That lookup must not register
        // the dying popup with the root again.
        popup.SceneObject.AddChild<UsesParentWhenDestroyed>().Popup = popup;
        popup.SceneObject.Destroy();
        Step();
        Assert.Empty(root.NTransform);
    }

    [Fact]
    public void Destroyed_component_that_was_never_active_leaves_the_tree()
    {
        var page = Child<NGroup>(root, "Page");
        // The page is inactive before the cell is created, so the cell never becomes active. It
        // must still find its parent, and leave it when destroyed.
        page.SceneObject.Active = false;
        var cell = Child<NComponent>(page, "Cell");
        Assert.Equal(page, cell.Parent);
        cell.SceneObject.Destroy();
        Step();
        Assert.Empty(page.NTransform);
    }

    [Fact]
    public void Traversals_and_hit_tests_follow_the_sibling_order()
    {
        var a = Child<NGroup>(root, "A");
        var b = Child<NGroup>(root, "B");
        var c = Child<NComponent>(a, "C");
        // Post-order lists children before their parent, and level order goes down one generation
        // at a time. Siblings keep the order in which they were added.
        Assert.Equal(
            "C A B Root", string.Join(' ', root.NTransform.StaticPostOrderTraversal().Select(component => component.Name)));
        Assert.Equal(
            "Root A B C", string.Join(' ', root.NTransform.StaticLevelOrderTraversal().Select(component => component.Name)));
        // Rejecting a component also skips what is below it, so C disappears together with A.
        Assert.Equal(
            "B Root",
            string.Join(
                ' ', root.NTransform.StaticPostOrderTraversal(component => component != a).Select(component => component.Name)));
        // The path finds "A" by "a", so upper and lower case do not matter here.
        Assert.Same(c, root.FindChildByPath(["a", "C"]));

        foreach (var component in new NComponent[] { a, b, c })
        {
            component.Resize(100f, 100f);
            component.Clickable = true;
        }

        // C now covers 60 to 160 in both directions, while A and B cover 0 to 100. At 50 the
        // earlier sibling A wins over B, and at 90 the child C wins over its parent.
        c.MoveTo(60f, 60f);
        Assert.Same(a, Hit(50f, 50f));
        Assert.Same(c, Hit(90f, 90f));
        // As first sibling, B is in front of A and also of A's child C.
        b.SetAsFirstSibling();
        Assert.Same(b, Hit(90f, 90f));
        b.Enabled = false;
        // This point is outside A, but C is still hit, so a parent's bounds do not limit its
        // children.
        Assert.Same(c, Hit(150f, 150f));
        Assert.Null(Hit(300f, 300f));
    }

    [Fact]
    public void List_shows_its_items_and_selects_by_click()
    {
        var template = Child<NRenderer>(root, "Template");
        var list = Child<NList>(root, "List");
        list.RendererTemplate = template;
        list.DeselectOnDoubleSelect = true;
        var selected = new List<int>();
        list.Subscribe(NBaseList.SelectionChanged, args => selected.Add(((NBaseList.SelectionChangedEventArgs)args).NewIndex));
        list.DataProvider = new List<string> { "a", "b", "c", "d" };
        Assert.Equal("a b c d", string.Join(' ', list.Renderers.Select(renderer => renderer.Data)));
        var last = list.Renderers[3];

        Click(last);
        Click(list.Renderers[1]);
        Click(list.Renderers[1]);
        // Selecting item 3 and then item 1 reports the new indexes. The second click on item 1
        // deselects it, which is reported as -1.
        Assert.Equal([3, 1, -1], selected);

        list.DataProvider = new List<string> { "e" };
        // The renderer of the fourth item is hidden when the list shrinks to one item.
        Assert.False(last.Visible);
        list.DataProvider = new List<string> { "e", "f" };
        Assert.Equal(("f", "ItemRenderer001"), (list.Renderers[1].Data, list.Renderers[1].Name));

        static void Click(NRenderer renderer)
        {
            // A click is simulated as the press followed by the click event, both sent straight to
            // the renderer without a hit test.
            renderer.Dispatch(MouseEvents.OnPress, new PressArgs(renderer, true, default, true, true));
            renderer.Dispatch(MouseEvents.OnClick, new ClickArgs(renderer, false, true, true));
        }
    }

    private static T Child<T>(NGroup parent, string name)
        where T : NComponent =>
        GuiUtil.InstantiateNComponent<T>(parent, name);

    /// <summary>Returns the component at a point of the screen.</summary>
    private NComponent? Hit(float x, float y)
    {
        // Screen y grows downwards and local y upwards, hence the minus sign. The ray starts one
        // unit in front of the root's plane and runs forward through the point.
        var point = root.Transform.TransformPoint(new Vector3(x, -y));
        return NComponent.DepthFirstTraversal(root, new Ray(point + Vector3.Back, Vector3.Forward), false, out _);
    }

    private static void Step() => Host.Step(1f / 60f);

    private sealed class UsesParentWhenDestroyed : Component
    {
        /// <summary>
        /// Must be set before the object is destroyed, because EngineDestroy reads it without a
        /// null check.
        /// </summary>
        public NGroup? Popup { get; set; }

        protected override void EngineDestroy() => _ = Popup!.Parent;
    }
}
