/*
 * Checks how a panel batches its widgets into draw calls, keeps that batching up to date, and
 * clips and draws the result. A test builds widgets on a GuiStage, lets Step run the frame that
 * fills the panel, and then looks at the generated draw calls, the allocations or the drawn
 * pixels. Changes made after a step therefore need another Step before draw calls are compared.
 * ClippingGroup and White build the scene for the clipping test, and BrokenSprite provokes an
 * error while geometry is being filled.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

/// <summary>Tests widgets, panels and draw calls together.</summary>
public sealed class GuiDrawingTests
{
    [Fact]
    public void Widgets_of_one_material_share_a_draw_call_and_unchanged_frames_allocate_nothing()
    {
        using var stage = new GuiStage();
        // Lays the sprites out in 25 columns and 20 rows; sprite 26, for example, is at (50, 40)
        // with depth 2. The three depths are mixed among the sprites but must not split the batch.
        for (var i = 0; i < 500; i++)
            stage.AddSprite("ui_btn_green_reg", null, i % 25 * 50f, i / 25 * 40f, 45f, 35f, i % 3);
        stage.Step();
        Assert.Equal(1, stage.Panel.drawCallCount);
        Assert.Equal(500, stage.Panel.GeneratedDrawCalls[0].NumberOfWidgets);
        // A sprite is cut into nine quads of two triangles, which gives 9000 triangles in a single
        // mesh.
        Assert.Equal(500 * 9 * 2, stage.Panel.GeneratedDrawCalls[0].triangles);

        stage.Step();
        var mesh = stage.Panel.GeneratedDrawCalls[0].CurrentMesh;
        // One refresh runs unmeasured first, so that allocations made once do not count in the
        // measurement that follows.
        stage.RefreshPanels();
        Assert.Equal(0, Garbage.Of(stage.RefreshPanels));
        Assert.Same(mesh, stage.Panel.GeneratedDrawCalls[0].CurrentMesh);
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Unchanged_screen_allocates_nothing_in_a_frame()
    {
        using var stage = new GuiStage();
        string[] templates =
            ["GreenButton", "TextRow", "CheckBox", "TextField", "Stepper", "ToggleButton", "List", "ListPicker", "DropDownMenu"];
        for (var i = 0; i < 90; i++)
            GuiUtil.InstantiateNComponent(stage.Root, "UIPrefabs/Common/" + templates[i % templates.Length]);
        // Lets the templates settle, because work in their first frames may allocate; the ten
        // frames measured below must not.
        for (var i = 0; i < 20; i++)
            stage.Step();
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 10; i++)
                stage.Step();
        }));
        Assert.Empty(stage.Logged);
    }

    [Theory]
    [InlineData("general general base", 2)]
    [InlineData("general base general", 3)]
    public void Adjacent_widgets_of_one_material_share_a_draw_call(string atlases, int expected)
    {
        using var stage = new GuiStage();
        var depth = 0;
        // Depth rises with the position in the list, so batching must not reorder widgets. In
        // "general base general" the middle widget separates the outer two, which takes three
        // calls instead of two.
        foreach (var atlas in atlases.Split(' '))
            stage.AddSprite(atlas == "base" ? "Smooth" : "ui_dot", depth: depth++);

        stage.Step();
        Assert.Equal(expected, stage.Panel.drawCallCount);
        stage.Panel.depth = 4;
        // The render queue starts at 3000 + 150 * panel depth, here 3600, and goes up by one per
        // draw call. Three calls get 3600, 3601 and 3602.
        Assert.Equal(Enumerable.Range(3600, expected), stage.Panel.GeneratedDrawCalls.Select(call => call.Material!.RenderQueue));
    }

    [Fact]
    public void New_widget_joins_the_draw_call_of_a_neighbour_in_depth()
    {
        using var stage = new GuiStage();
        stage.AddSprite("ui_dot", depth: 0);
        stage.AddSprite("Smooth", depth: 5);
        stage.AddSprite("ui_dot", depth: 9);
        stage.Step();
        var calls = stage.Panel.GeneratedDrawCalls.ToList();
        // Depth 1 lies between the first dot at 0 and "Smooth" at 5, so the sprite can be added to
        // the first call without rebuilding the list of calls.
        var background = stage.AddSprite("ui_popup", depth: 1);
        stage.Step();
        Assert.Equal(calls, stage.Panel.GeneratedDrawCalls);
        Assert.Same(calls[0], background.DrawCall);

        // These are the two widgets of the first call. With both hidden that call must go, while
        // the other two stay the same objects.
        stage.Root.NTransform[0].Visible = false;
        background.MyComponent.Visible = false;
        stage.Step();
        Assert.Equal(calls.Skip(1), stage.Panel.GeneratedDrawCalls);
    }

    [Fact]
    public void Destroyed_and_moved_widgets_leave_their_panel()
    {
        using var stage = new GuiStage();
        var group = stage.Add<NGroup>();
        var gone = stage.AddSprite("ui_dot", group);
        var moved = stage.AddSprite("ui_dot", group);
        stage.AddSprite("ui_dot");
        stage.Step();
        EngineObject.DestroyNow(gone.SceneObject);
        // The destroyed widget has to be gone before the next step, which leaves the moved one and
        // the one outside the group.
        Assert.Equal(2, stage.Panel.ChildWidgets.size);
        // Gives the group a panel of its own with depth 3, so its remaining widget has to change
        // panels and draw calls.
        GuiUtil.SetPanel(group, 3);
        stage.Step();
        Assert.Equal((1, 1), (stage.Panel.ChildWidgets.size, group.PanelAddon!.ChildWidgets.size));
        Assert.Same(group.PanelAddon, moved.Panel);
        Assert.Equal(3000 + 3 * 150, moved.DrawCall!.Material!.RenderQueue);
    }

    [DisplayFact]
    public void Panel_clips_its_content_also_in_nested_panels_and_after_a_change_of_material()
    {
        using var stage = new GuiStage(HostMode.Hidden, 800, 600);
        var outer = ClippingGroup(stage, null, 100, 100, 200, 200);
        stage.AddSprite("White1x1", outer, -50, -50, 300, 300).Color = Color.Red;
        // Half of the inner group is outside the outer one.
        var inner = ClippingGroup(stage, outer, 150, 50, 100, 100);
        // The inner group covers x 250 to 350 and y 150 to 250 on the screen. The outer one ends
        // at x = 300, so the picture may show from 250 to 300, although it is larger than both.
        var picture = stage.Add<NTexture>(inner, -20, -20, 200, 200).Texture!;
        picture.mainTexture = White();
        picture.Color = Color.Green;
        stage.Step();
        CheckColors(stage, Color.Green);

        picture.material = new Material(GUIShader.VorhaleUnified.EngineShader!) { MainTexture = White() };
        picture.Color = Color.Blue;
        stage.Step();
        CheckColors(stage, Color.Blue);
        Assert.Empty(stage.Logged);

        static void CheckColors(GuiStage stage, Color32 inner)
        {
            var pixels = stage.Draw();
            var red = new Color32(255, 0, 0);
            var ground = (Color32)stage.Camera.BackgroundColor;
            // The first three points are in the outer group beside or below the inner one, the
            // next three are outside the outer group, and the last is in the visible half of the
            // inner one. The point (310, 200) would show the picture if the outer clipping were
            // not passed on.
            Color32[] seen =
            [
                pixels(110, 110), pixels(240, 200), pixels(290, 255), pixels(90, 110), pixels(200, 310), pixels(310, 200),
                pixels(260, 200),
            ];
            Assert.Equal([red, red, red, ground, ground, ground, inner], seen);
        }
    }

    [DisplayFact]
    public void Widget_that_fails_to_draw_does_not_affect_others()
    {
        using var stage = new GuiStage(HostMode.Hidden, 800, 600);
        foreach (var x in (int[])[100, 300])
        {
            // A broken widget is added before each red one, so an error that stopped the filling
            // would lose the red squares. One message per broken widget is expected in the log.
            stage.Add<NComponent>(null, x - 100f).SetWidget<BrokenSprite>()!.SetAtlas(GuiSettings.Instance.CommonAtlas);
            stage.AddSprite("White1x1", null, x, 100f).Color = Color.Red;
        }
        stage.Step();
        var pixels = stage.Draw();
        Assert.Equal([new Color32(255, 0, 0), new Color32(255, 0, 0)], [pixels(150, 150), pixels(350, 150)]);
        Assert.Equal(2, stage.Logged.Count);
    }

    private static NGroup ClippingGroup(GuiStage stage, NGroup? parent, float x, float y, float width, float height)
    {
        var group = stage.Add<NGroup>(parent, x, y, width, height);
        GuiUtil.SetPanel(group, parent == null ? 1 : 2);
        group.PanelAddon!.ClippingType = UIDrawCall.Clipping.AlphaClip;
        group.UpdatePanelClippingIfNeeded();
        return group;
    }

    private static Texture White()
    {
        var texture = new Texture(1, 1);
        texture.SetPixels([Color32.White]);
        return texture;
    }

    private sealed class BrokenSprite : UISprite
    {
        public override void OnFill(
            BetterList<Vector3> verts, BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> uvs2,
            BetterList<Vector2> uvs3)
        {
            // Leaves four vertices without texture coordinates or colors before throwing, so the
            // panel also has to cope with half-filled buffers.
            verts.AddRange(default, 4);
            throw new InvalidOperationException("Broken");
        }
    }
}
