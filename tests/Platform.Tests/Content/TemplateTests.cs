using System.Globalization;
using System.Linq;

namespace Gloamcraft.Platform.Tests;

public sealed class TemplateTests : IDisposable
{
    private const string Button = """
        <Object name="Button" layer="5">
          <Widget Label="@Text" Size="40 2.5" Tint="#ff000080"/>
          <Object name="Text"><Widget Title="press"/></Object>
          <Object name="Glow"><Widget/></Object>
        </Object>
        """;

    private const string Popup = """
        <Object name="Popup" pos="1 2 3">
          <Widget Label="@Ok/Text" Other="Button" Handler="@.Confirm" Kinds="top|LEFT" Share="0.5"
                  Names="a|b" Curve="0 0, 1 2" title="Über">
            <Parts><Part Name="one" Target="@Ok"/><Part Name="two"><Inner Value="7"/></Part></Parts>
            <Shapes><Square Side="3"/><item><Inner/></item></Shapes>
          </Widget>
          <Object name="Ok" template="button">
            <Widget Title="OK"/>
            <Object name="Text"><Widget Title="fine"/></Object>
            <Object name="Glow" remove="true"/>
            <Object name="Extra"/>
          </Object>
        </Object>
        """;

    private readonly Stage stage = new(("UI/Button.xml", Button), ("Button.xml", Button), ("UI/Popup.xml", Popup));

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Empty_reference_overrides_the_inherited_one()
    {
        stage.Write("Armed.xml", "<Object><Widget Label='@' Other='@'/></Object>");
        stage.Write("Unarmed.xml", "<Object template='Armed'><Widget Label=''/></Object>");
        Content.Open(stage.ContentFolder);
        var widget = Content.Load<Widget>("Unarmed")!;
        Assert.Equal((null, widget), (widget.Label, widget.Other));
    }

    [Fact]
    public void Included_template_takes_the_layer_of_its_parent_unless_it_has_its_own()
    {
        stage.Write("Plain.xml", "<Object><Object name='Leaf'/><Object name='Own' template='Button'/></Object>");
        stage.Write("Gui.xml", "<Object layer='23'><Object name='In' template='Plain'/></Object>");
        Content.Open(stage.ContentFolder);
        var gui = Content.Load<SceneObject>("Gui")!.Transform;
        Assert.Equal(23, gui.Find("In/Leaf")!.SceneObject.Layer);
        Assert.Equal(5, gui.Find("In/Own/Text")!.SceneObject.Layer);
    }

    [Fact]
    public void Path_as_object_name_changes_a_nested_child_of_the_template()
    {
        stage.Write("Tree.xml", """<Object><Object name="A"><Object name="B"/></Object></Object>""");
        stage.Write("Tall.xml", """<Object template="Tree"><Object name="A/B" pos="0 7 0"/><Object name="A/C"/></Object>""");
        Content.Open(stage.ContentFolder);
        Assert.Equal(7, Content.Load<SceneObject>("Tall")!.Transform.Find("A/B")!.LocalPosition.y);
        Assert.Contains("no object 'A/C'", Assert.Single(stage.Logged));
    }

    [Fact]
    public void Template_is_loaded_with_all_its_references()
    {
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        var popup = Content.Load<Widget>("ui/popup")!;
        Assert.Equal(
            ["a Shape cannot be written here; name a resource or an object"],
            stage.Logged.ConvertAll(line => line[(line.IndexOf(": ") + 2)..]));
        var ok = popup.Transform.Find("Ok")!;
        Assert.Equal("fine", popup.Label.Title);
        Assert.Equal("OK", ok.GetComponent<Widget>()!.Title);
        Assert.Same(popup.Label, ok.GetComponent<Widget>()!.Label);
        Assert.Equal("Text Extra", string.Join(" ", ok.GetChild(0).Name, ok.GetChild(1).Name));
        Assert.Equal(5, ok.SceneObject.Layer);
        Assert.Same(Content.Load<SceneObject>("Button")!.GetComponent<Widget>(), popup.Other);
        Assert.Equal(Sides.Top | Sides.Left, popup.Kinds);
        Assert.Equal(0.5f, popup.Share);
        Assert.Equal(["a", "b"], popup.Names);
        Assert.Equal("Über", popup.Title);
        Assert.Equal(2f, popup.Curve.Evaluate(5));
        Assert.Equal(ok.SceneObject, popup.Parts[0].Target);
        Assert.Equal(7, popup.Parts[1].Inner.Value);
        Assert.Equal(3, Assert.IsType<Square>(popup.Shapes[0]).Side);
        popup.Handler!();
        Assert.Equal("confirmed", popup.State);
        Assert.Empty(stage.Trace);
    }

    [Fact]
    public void References_inside_a_clone_point_to_the_clone_and_no_data_is_shared()
    {
        var original = Content.Clone(Content.Load<Widget>("UI/Popup")!);
        original.Title = "changed";
        original.State = "run time";
        var copy = Content.Clone(original);
        Assert.Equal("Popup", copy.Name);
        Assert.Equal("changed", copy.Title);
        Assert.Null(copy.State);
        Assert.True(copy.Label.Transform.IsChildOf(copy.Transform));
        Assert.Same(original.Other, copy.Other);
        Assert.True(copy.Parts[0].Target!.Transform.IsChildOf(copy.Transform));
        Assert.NotSame(original.Parts, copy.Parts);
        Assert.NotSame(original.Parts[1].Inner, copy.Parts[1].Inner);
        copy.Handler!();
        Assert.Equal("confirmed", copy.State);
        Assert.Equal("run time", original.State);
        Assert.True(copy.Transform.Position == new Vector3(1, 2, 3));
    }

    [Fact]
    public void Clone_omits_objects_that_are_marked_for_destruction()
    {
        var original = new SceneObject("x");
        EngineObject.Destroy(original.AddComponent<Widget>());
        original.AddComponent<Widget>().Title = "stays";
        EngineObject.Destroy(Content.Clone(Content.Load<SceneObject>("Button")!, original.Transform));
        var copy = Content.Clone(original);
        Assert.Equal("stays", Assert.Single(copy.GetComponents<Widget>()).Title);
        Assert.Equal(0, copy.Transform.ChildCount);
    }

    [Fact]
    public void Fields_that_nobody_set_are_empty_not_null()
    {
        var widget = new SceneObject("x").AddComponent<Widget>();
        Assert.Equal("given", widget.Title);
        Assert.Equal("", widget.Note);
        Assert.Empty(widget.Names);
        Assert.Empty(widget.Parts);
        Assert.Equal(0, widget.Style.Value);
        Assert.Null(widget.Label);
        Assert.Null(new Node().Next);
    }

    [Fact]
    public void Every_fault_is_reported_with_file_and_line_and_the_rest_loads()
    {
        stage.Write("Bad.xml", """
            <Object name="Bad">
              <Widget colour="red"
                      Kinds="top|middle"/>
              <Nonsense/>
              <Widget Label="@Nowhere" Other="No/Such/Thing" Title="good"/>
              <NeedyWidget/>
              <Object template="Bad" size="3"/>
            </Object>
            """);
        stage.Write("Torn.xml", "<Object>\n<Widget>\n</Object>");
        stage.Write("Record.xml", "<Part Name='x' Target='Button'>\n  <Inner Value='many'/>\n</Part>");
        Content.Open(stage.ContentFolder);
        var faults = Content.Check();
        Assert.Equal([
            "content/Bad.xml(4): there is no Component 'Nonsense'",
            "content/Bad.xml(7): the template 'Bad' does not exist or contains itself",
            "content/Bad.xml(7): an object has no 'size'",
            "content/Bad.xml(2): Widget has no field 'colour'",
            "content/Bad.xml(3): 'top|middle' is no Sides (None, Top, Left)",
            "content/Bad.xml(5): there is no object '@Nowhere'",
            "content/Bad.xml(5): there is no Widget 'No/Such/Thing'",
            "content/Bad.xml(6): NeedyWidget needs the field 'target'",
            "content/Record.xml(2): 'many' is no Int32",
        ], faults.Select(fault => fault.ToString()).Where(line => !line.Contains("Torn") && !line.Contains("Popup")));
        Assert.Contains(faults, fault => fault is { File: "content/Torn.xml", Line: 3 });
        Assert.Equal("good", Content.Load<SceneObject>("Bad")!.GetComponents<Widget>()[1].Title);
        Assert.Equal("x", Content.Load<Part>("record")!.Name);
    }

    [Fact]
    public void Loaded_object_is_shared_until_nothing_references_it()
    {
        var held = Content.Load<SceneObject>("Button");
        var loose = LoadLoosely();
        var release = Content.ReleaseUnused();
        Assert.True(System.Threading.SpinWait.SpinUntil(() => release.IsDone, Hang.Limit));
        Assert.Same(held, Content.Load<SceneObject>("button"));
        Assert.False(loose.IsAlive);
        Assert.Null(Content.Load<SceneObject>("../content/Button"));
        Assert.Null(Content.Load<SceneObject>("missing"));
    }

    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    private static WeakReference LoadLoosely() => new(Content.Load<SceneObject>("UI/Button"));
}

[Flags]
public enum Sides
{
    None = 0,
    Top = 1,
    Left = 2,
}

public class Inner
{
    public int Value;
}

public class Part
{
    public string Name;
    public SceneObject? Target;
    public Inner Inner;
}

public abstract class Shape;

public sealed class Square : Shape
{
    public int Side;
}

public sealed class Node
{
    public Node? Next;
}

public class Widget : Component
{
    [Authored] public string Title = "given";
    [Authored] public string Note;
    [Authored] public Widget Label;
    [Authored] public Widget Other;
    [Authored] public Vector2 Size;
    [Authored] public Color Tint;
    [Authored] public Sides Kinds;
    [Authored] public float? Share;
    [Authored] public string[] Names;
    [Authored] public AnimationCurve Curve;
    [Authored] public List<Part> Parts;
    [Authored] public List<Shape> Shapes;
    [Authored] public Inner Style;
    [Authored] public Action? Handler;
    public string? State;

    private void Confirm() => State = "confirmed";
}

public sealed class NeedyWidget : Component
{
    [Authored(Required = true)] private Widget? target;
    [Authored] private int targetSize;

    public override string ToString() => $"{target} {targetSize}";
}
