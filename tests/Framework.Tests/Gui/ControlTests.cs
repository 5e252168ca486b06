using System.Globalization;
using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Framework.Tests;

public sealed class ControlTests : IDisposable
{
    private readonly TestHost host = TestHost.Start(start: ClientProgram.Start);
    private readonly NRoot root;

    public ControlTests()
    {
        DisplayChangeMonitor.Instance.UpdateScreenSize();
        root = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, "Root");
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void Stepper_stops_at_its_limits()
    {
        var stepper = Add<NStepper>("Stepper");
        var changes = 0;
        stepper.Subscribe(NIncrementer.ValueChanged, () => changes++);
        stepper.MaxValue = 10f;
        stepper.Value = 9f;
        Click(stepper.IncrementButton!);
        Assert.Equal(
            (10f, false, true, 2), (stepper.Value, stepper.IncrementButton!.Enabled, stepper.DecrementButton!.Enabled, changes));
        stepper.Value = 12f;
        Assert.Equal("10", stepper.ValueLabel!.Label!.Text);
        stepper.MinValue = 20f;
        Assert.Equal(10f, stepper.Value);

        var range = GuiUtil.InstantiateNComponent<NRangeStepper>(root, "Range");
        range.DataProvider = [1f, 2f, 5f];
        Assert.Equal((1f, false), (range.Value, range.DecrementButton!.Enabled));
        range.SelectedIndex = 7;
        Assert.Equal((5f, false), (range.Value, range.IncrementButton!.Enabled));
        Assert.Throws<InvalidOperationException>(() => range.DataProvider = []);
    }

    [Fact]
    public void Looping_string_stepper_returns_to_its_first_text()
    {
        var stepper = Add<StringStepper>("StringStepper");
        var log = "";
        stepper.OnValueChanged += (old, now) => log += $"{old}>{now} ";
        stepper.OnDecrease += () => log += "- ";
        stepper.Data = ["a", "b", "c"];
        stepper.ShowIndex(2);
        stepper.ShowIndex(3);
        Assert.Equal(2, stepper.CurrentIndex);
        Set(stepper, "looping", true);
        stepper.ShowIndex(3);
        Assert.Equal("0>2 - 2>0 ", log);
        stepper.Data = [];
        Assert.Equal("", stepper.GetValue(0));
    }

    [Theory]
    [InlineData("", "Name", false)]
    [InlineData("  ", "Name", false)]
    [InlineData("Name", "Name", false)]
    [InlineData("My Name", "My Name", true)]
    public void Empty_text_field_shows_its_default_text(string written, string shown, bool isSet)
    {
        var field = Add<NTextFieldWithHint>("TextField");
        var wrapper = field.SceneObject.AddComponent<TextFieldWithDefaultValue>();
        Set(wrapper, "defaultValue", "Name");
        host.Step(frames: 2);
        Assert.Equal("Name", field.Text);
        field.InFocus = true;
        Assert.Equal("", field.Text);
        field.Text = written;
        field.InFocus = false;
        Assert.Equal((shown, isSet, isSet), (field.Text, wrapper.IsSet, field.AddTextInKeyboardInput));
    }

    [Theory]
    [InlineData(2, "ab")]
    [InlineData(3, "ab")]
    [InlineData(4, "ab😀")]
    public void Text_limit_never_splits_a_character(int limit, string kept)
    {
        var field = Add<NTextField>("TextField");
        field.MaximumNumberOfCharacters = limit;
        field.Text = "ab😀c";
        Assert.Equal(kept, field.Text);
    }

    /// <summary>
    /// Which texts a computer can draw depends on its fonts. The field must refuse all others, because nobody could see them.
    /// </summary>
    /// <param name="expected">Null if it depends on the fonts.</param>
    [Theory]
    [InlineData("Chào mọi người", "Chào mọi người")]
    [InlineData("Ελλάδα, Україна", "Ελλάδα, Україна")]
    [InlineData("日本 שלום", "日本 שלום")]
    [InlineData("😀", "😀")]
    [InlineData("a\u202Eb \u200D\u0301c\uFDD0", "ab c")]
    [InlineData("Hi 👋🏽 ❤️ 🇻🇳 👨‍👩‍👧 1️⃣ ✨", null)]
    [InlineData("𓀀 𝓗 𠀀 ꧅ ཀྵ", null)]
    public void Typed_text_is_either_drawn_or_refused(string typed, string? expected)
    {
        var field = Add<NTextField>("TextField");
        field.Text = "";
        field.InFocus = true;
        host.Step();
        host.Type(typed);
        host.Step(frames: 2);
        var kept = ElementsOf(field.Text!);
        Assert.Equal(expected ?? field.Text, field.Text);
        Assert.All(kept, element => Assert.True(IsDrawn(element, allowReplacement: false), element));
        if (expected != null)
            return;
        Assert.All(ElementsOf(typed).Except(kept), element =>
            Assert.Contains(element.EnumerateRunes(), sign => !Font.CanDraw(sign)));
        // Players with more fonts can send such texts. They are then shown with replacement characters.
        Assert.All(ElementsOf(typed), element => Assert.True(IsDrawn(element, allowReplacement: true), element));

        bool IsDrawn(string element, bool allowReplacement) => string.IsNullOrWhiteSpace(element)
            || field.MainLabelWidget!.Font!.dynamicFont!.Glyph(
                element.AsSpan(0, TextElements.GlyphLengthAt(element, 0)), 20, FontStyle.Normal, out var glyph)
            && glyph.GlyphWidth > 0 && (allowReplacement || !glyph.IsReplacement);
    }

    [Fact]
    public void Cursor_is_shown_in_the_last_line()
    {
        var field = Add<NTextFieldWithHint>("TextField");
        field.Height = 200f;
        field.Cursor!.Height = 20f;
        field.Cursor.GetComponent<NLayoutSettings>()!.Destroy();
        field.MainLabelWidget!.MaxLineCount = 4;
        field.MainLabelWidget.pivot = Pivot.TopLeft;

        float CursorIn(string text)
        {
            field.InFocus = false;
            field.Text = text;
            field.InFocus = true;
            host.Step(frames: 2);
            return field.Cursor.Y - field.MainLabel!.Y;
        }

        Assert.InRange(CursorIn(""), 0f, 10f);
        Assert.InRange(CursorIn("One"), 0f, 10f);
        Assert.InRange(CursorIn("One\nTwo"), 20f, 40f);
        Assert.InRange(CursorIn("One"), 0f, 10f);
    }

    [Fact]
    public void List_picker_has_buttons_for_a_mouse()
    {
        Input.IsTouchDevice = false;
        try
        {
            var picker = Add<NListPicker>("ListPicker");
            picker.DataProvider = new[] { "a", "b", "c" };
            host.Step(frames: 3);
            var more = (NGroup)picker.FindChildByPath(["More"])!;
            var less = (NGroup)picker.FindChildByPath(["Less"])!;
            Assert.Equal((true, false), (more.Enabled, less.Enabled));
            Click(more);
            Click(more);
            Assert.Equal(("c", false, true), (picker.SelectedItem, more.Enabled, less.Enabled));
            Assert.Equal(2, picker.PickerList.FirstVisibleRendererIndex);
            picker.SelectedItem = "b";
            Assert.Equal(1, picker.PickerList.FirstVisibleRendererIndex);
        }
        finally
        {
            Input.IsTouchDevice = true;
        }
    }

    [Theory]
    [InlineData(NScrollableList.Orientation.Vertical)]
    [InlineData(NScrollableList.Orientation.Horizontal)]
    public void Scroll_bar_for_a_mouse_takes_room_from_the_content(NScrollableList.Orientation orientation)
    {
        Input.IsTouchDevice = false;
        try
        {
            var list = Add<NScrollableList>("List");
            list.RendererTemplate = Content.Load<SceneObject>("UIPrefabs/Common/TextRow")!.GetComponent<NRenderer>();
            list.ListOrientation = orientation;
            var across = () => list.IsVertical ? list.MainPanel.Width : list.MainPanel.Height;
            list.DataProvider = new[] { "a" };
            host.Step(frames: 2);
            var whole = across();
            list.DataProvider = Enumerable.Range(0, 100).Select(i => i.ToString()).ToList();
            host.Step(frames: 2);
            Assert.Equal(whole - 20f, across(), 1);
            var bar = list.SceneObject.GetComponentInChildren<NScrollBar>()!;
            bar.Position = 1f;
            Assert.Equal(list.PanelSize - list.ContentGroupSize, list.CurrentContentOffset, 1);
            list.DataProvider = new[] { "a" };
            host.Step(frames: 90);
            Assert.Equal((whole, false), (across(), bar.Visible));
        }
        finally
        {
            Input.IsTouchDevice = true;
        }
    }

    /// <summary>The items become lower with the scroll bar, so that they fit, and too high without it.</summary>
    [Fact]
    public void Scroll_bar_that_makes_the_content_fit_stays()
    {
        Input.IsTouchDevice = false;
        try
        {
            var list = GuiUtil.InstantiateNComponent<ProportionalList>(root, "List");
            list.RendererTemplate = Content.Load<SceneObject>("UIPrefabs/Common/TextRow")!.GetComponent<NRenderer>();
            list.Resize(300f, 200f);
            host.Step(frames: 2);
            list.DataProvider = new[] { "a", "b" };
            host.Step(frames: 2);
            var bar = list.SceneObject.GetComponentInChildren<NScrollBar>()!;
            Assert.Equal((true, 1f), (bar.Visible, bar.SliderSize));
        }
        finally
        {
            Input.IsTouchDevice = true;
        }
    }

    [Fact]
    public void Scroll_bar_with_steps_moves_from_step_to_step()
    {
        var bar = Add<NScrollBar>("ScrollBar");
        bar.Resize(20f, 500f);
        bar.SliderSize = 0.2f;
        bar.InitSliderSteps(0, 4);
        host.Step(frames: 2);
        var steps = "";
        bar.Subscribe(NBaseBar.StepChanged, args => steps += ((NBaseBar.StepChangedArgs)args).NewStep);
        // The pointer moves evenly, and the handle jumps from step to step.
        for (var i = 0; i < 30; i++)
            bar.MoveBar(10f - (bar.SliderComponent!.Y - 0f) + i * 10f);
        Assert.Equal("123", steps);
        bar.CurrentStep = 9;
        Assert.Equal((4, 400f), (bar.CurrentStep, bar.SliderComponent!.Y));
        Assert.Equal([1, 2, 4], new[] { 0.375f, 0.4f, 1f }.Select(bar.FindClosestPoint));
    }

    [Theory]
    [InlineData("Europe/Paris")]
    [InlineData("Asia/Kolkata")] // half an hour beside the hours of UTC
    public void Time_picker_shows_each_slot_in_local_time(string timeZone)
    {
        var former = Environment.GetEnvironmentVariable("TZ");
        try
        {
            UseTimeZone(timeZone);
            var picker = Add<NTimePicker>("TimePicker");
            var slots = Enumerable.Range(0, 100).Select(static minute => (1000 + minute) * 60000L).ToList();
            picker.AvailableTimeslots = slots;
            foreach (var slot in slots)
            {
                picker.SelectedTimeslot = slot;
                Assert.Equal(slot, picker.SelectedTimeslot);
                Assert.Equal(
                    $"{TimeUtils.EpochToLocal(slot):HH:mm}", $"{picker.HoursPicker.SelectedItem}:{picker.SelectedMinute:00}");
            }
        }
        finally
        {
            UseTimeZone(former);
        }
    }

    [Fact]
    public void Screen_flash_lasts_the_given_number_of_frames()
    {
        var flash = (NComponent)GuiUtil.InstantiateNComponent(root, "UIPrefabs/ScreenFlash")!;
        flash.GetComponent<ScreenFlash>()!.FlashScreen(2, 1, 2);
        var alphas = new List<float>();
        while (flash.Alive() && alphas.Count < 10)
        {
            host.Step();
            if (flash.Alive())
                alphas.Add(flash.Alpha / 0.9f);
        }

        Assert.Equal([1f / 3f, 2f / 3f, 1f, 2f / 3f, 1f / 3f, 0f], alphas.Select(alpha => MathF.Round(alpha * 3f) / 3f));
    }

    [Fact]
    public void Panel_depths_are_compressed()
    {
        root.PanelAddon!.depth = 10;
        var group = GuiUtil.InstantiateNComponent<NGroup>(root, "Group");
        var panels = new[] { 30, 12, 25 }.Select(depth =>
        {
            var child = GuiUtil.InstantiateNComponent<NGroup>(group, "Panel");
            GuiUtil.SetPanel(child, depth);
            return child.PanelAddon!;
        }).ToArray();
        Assert.Equal(14, UIGroomingCommands.CompressPanelDepths(group));
        Assert.Equal([13, 11, 12], panels.Select(panel => panel.depth));
    }

    [Fact]
    public void Render_queues_of_a_3D_object_follow_its_panels_depth()
    {
        var group = GuiUtil.InstantiateNComponent<NComponent6D>(root, "6D");
        group.PanelAddon!.depth = 10;
        group.Resize(100f, 100f);
        var content = new SceneObject("Content");
        content.Transform.SetParent(group.Transform, false);
        var shader = Content.Load<Material>("ArtPrefabs/Materials/Figure")!;
        var renderers = new[] { 3000, 2000, 2450 }.Select(queue =>
        {
            var child = new SceneObject("Part");
            child.Transform.SetParent(content.Transform, false);
            var renderer = child.AddComponent<MeshRenderer>();
            renderer.SharedMaterial = new Material(shader) { RenderQueue = queue };
            return renderer;
        }).ToArray();
        group.Object3dRoot = content;
        Assert.Equal([4502, 4500, 4501], renderers.Select(renderer => renderer.Material!.RenderQueue));
        group.PanelAddon.depth = 2;
        Assert.Equal(3300, renderers[1].Material!.RenderQueue);
        group.Alpha = 0.001f;
        Assert.DoesNotContain(renderers, renderer => renderer.EngineEnabled);
        group.Alpha = 0.5f;
        Assert.Contains(renderers, renderer => renderer.EngineEnabled);
    }

    private static List<string> ElementsOf(string text)
    {
        var elements = new List<string>();
        for (var each = StringInfo.GetTextElementEnumerator(text); each.MoveNext();)
            elements.Add(each.GetTextElement());
        return elements;
    }

    private static void UseTimeZone(string? name)
    {
        Environment.SetEnvironmentVariable("TZ", name);
        TimeZoneInfo.ClearCachedData();
    }

    private static void Click(NComponent target) =>
        target.Dispatch(MouseEvents.OnClick, new ClickArgs(target, false, true, true));

    /// <summary>Sets a field that only templates can set.</summary>
    private static void Set(object target, string field, object value) =>
        target.GetType().GetField(field, System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!
            .SetValue(target, value);

    private T Add<T>(string template)
        where T : NComponent
    {
        var component = (T)GuiUtil.InstantiateNComponent(root, "UIPrefabs/Common/" + template)!;
        host.Step(frames: 2);
        return component;
    }
}

public sealed class ProportionalList : NScrollableList
{
    public override float GetPrimaryRendererSize(object? item) => 0.32f * MainPanel.Width;
}
