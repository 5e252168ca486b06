namespace Gloamcraft.Framework.Tests;

public sealed class ComponentTests : IDisposable
{
    private readonly LayoutStage stage = new();

    public void Dispose() => stage.Dispose();

    private NGroup Group(string name, NGroup? parent = null) => GuiUtil.InstantiateNComponent<NGroup>(parent ?? stage.Root, name);

    [Fact]
    public void Root_component_covers_the_screen_in_pixels()
    {
        Assert.Equal(2f / 800f, stage.Root.Transform.LocalScale.x);
        Assert.True(stage.Root.Transform.Position == new Vector3(-1.5f, 1f));
        Assert.Equal((1200f, 800f), (stage.Root.Width, stage.Root.Height));
        Assert.NotNull(stage.Root.PanelAddon);
        var second = NRootCreator.CreateNRoot(20, "Second");
        second.PanelAddon!.depth = 100;
        NRoot.AllInstances.ForceSort();
        Assert.Same(second, NRoot.AllInstances[0]);
    }

    [Fact]
    public void Alpha_visibility_and_enabled_state_combine_with_all_parents()
    {
        var outer = Group("outer");
        var inner = Group("inner", outer);
        var leaf = Group("leaf", inner);
        var changes = 0;
        leaf.Subscribe(NComponent.UIStateChanged, () => changes++);

        outer.Alpha = 0.5f;
        leaf.Alpha = 0.5f;
        Assert.Equal(0.25f, leaf.GlobalAlpha);
        outer.Alpha = 1.7f;
        Assert.Equal(0.5f, leaf.GlobalAlpha);

        inner.Visible = false;
        outer.Visible = false;
        outer.Visible = true;
        Assert.False(leaf.GlobalVisible);
        inner.Visible = true;
        Assert.True(leaf.GlobalVisible);

        outer.Enabled = false;
        inner.Enabled = false;
        Assert.Equal(NComponent.UIState.Disabled, leaf.CurrentUIState);
        outer.Enabled = true;
        Assert.False(leaf.GlobalIsEnabled);
        inner.Enabled = true;
        Assert.Equal((NComponent.UIState.Normal, 2), (leaf.CurrentUIState, changes));
    }

    [Fact]
    public void Component_that_gets_another_parent_takes_its_alpha_layer_and_panel()
    {
        var dim = Group("dim");
        dim.HasPanelAddon = true;
        dim.Alpha = 0.5f;
        dim.Layer = 7;
        var group = Group("group");
        var leaf = Group("leaf", group);
        Assert.Same(stage.Root.PanelAddon, leaf.PanelThatDrawsMe);

        group.Parent = dim;
        Assert.Equal((0.5f, 7), (leaf.GlobalAlpha, leaf.SceneObject.Layer));
        Assert.Same(dim.PanelAddon, leaf.PanelThatDrawsMe);
        Assert.Same(dim, group.ParentEventDispatcher);

        dim.HasPanelAddon = false;
        Assert.Same(stage.Root.PanelAddon, leaf.PanelThatDrawsMe);
    }

    [Fact]
    public void Tree_traversals_follow_the_sibling_order()
    {
        var a = Group("a");
        var b = Group("b");
        Group("c", a);
        string Walk(IEnumerable<NComponent> walk)
        {
            var names = "";
            foreach (var component in walk)
                names += component.Name[0];
            return names;
        }
        Assert.Equal("cabR", Walk(stage.Root.NTransform.StaticPostOrderTraversal()));
        Assert.Equal("Rabc", Walk(stage.Root.NTransform.StaticLevelOrderTraversal()));
        Assert.Equal("bR", Walk(stage.Root.NTransform.StaticPostOrderTraversal(component => component != a)));
        b.SetAsFirstSibling();
        Assert.Equal("bac", Walk(stage.Root.NTransform.StaticLevelOrderTraversal(enumerateSelf: false)));
        EngineObject.DestroyNow(a.SceneObject);
        Assert.Equal("bR", Walk(stage.Root.NTransform.StaticPostOrderTraversal()));
    }

    [Fact]
    public void Hit_test_finds_the_first_clickable_child_before_its_parent()
    {
        var panel = Group("panel");
        panel.Resize(400, 400);
        panel.Clickable = true;
        var first = Group("first", panel);
        var second = Group("second", panel);
        foreach (var child in (NGroup[])[first, second])
        {
            child.Resize(100, 40);
            child.MoveTo(50, 50);
            child.Clickable = true;
        }
        Assert.Equal("first", Hit(60, 60));
        first.Enabled = false;
        Assert.Equal("second", Hit(60, 60));
        second.Visible = false;
        Assert.Equal("second", Hit(60, 60));
        Assert.Equal("panel", Hit(60, 100));
        second.MinHitAreaHeight.SetAbsolute(60);
        Assert.Equal("second", Hit(60, 99));
        Assert.Equal("panel", Hit(60, 101));
        Input.IsTouchDevice = false;
        Assert.Equal("panel", Hit(60, 99));
        Assert.Equal("", Hit(401, 60));
    }

    [Fact]
    public void Scaling_and_rotating_around_a_pivot_does_not_move_it()
    {
        var group = Group("group");
        group.Resize(100, 50);
        group.MoveTo(200, 100);
        var moves = 0;
        group.OnMoved += () => moves++;
        group.MoveTo(200.00005f, 100);
        Assert.Equal(0, moves);
        var center = group.PivotPosition(0.5f, 0.5f);
        group.ScaleFromCenter(2f);
        Assert.Equal((150f, 75f), (MathF.Round(group.X, 2), MathF.Round(group.Y, 2)));
        group.RotateFromCenter(90f);
        Assert.True(Vector3.Distance(center, group.PivotPosition(0.5f, 0.5f)) < 1e-5f);
        PivotUtil.MoveComponent(group, new Vector3(300, 200), Pivot.BottomRight);
        Assert.True(group.Position == new Vector2(200, 150));
    }

    [Fact]
    public void Component_with_a_minimum_screen_size_is_hidden_on_smaller_screens()
    {
        var group = Group("group");
        var leaf = Group("leaf", group);
        group.MinScreenSizeForShowingComponent = new Vector2(0, Dimension.ScreenHeightInMillimeters + 1);
        Assert.False(group.Visible);
        Assert.Equal((false, false, false), (leaf.GlobalVisible, leaf.GlobalIsEnabled, group.IncludeInLayout));
        group.MinScreenSizeForShowingComponent = new Vector2(0, Dimension.ScreenHeightInMillimeters - 1);
        Assert.True(group.Enabled);
        Assert.True(leaf.GlobalVisible);
    }

    private string Hit(float x, float y)
    {
        var point = stage.Root.Transform.TransformPoint(new Vector3(x, -y));
        NComponent.Raycast(new Ray(point + Vector3.Back, Vector3.Forward), out var hit, out _);
        return hit?.Name ?? "";
    }
}
