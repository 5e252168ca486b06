/*
 * Plays XML clips on a cloned Figure, whose ClipPlayer moves the child Arm and sets a field of
 * Dial. Walk starts by itself and takes x from 0 to 4 in a second, while Stand holds it at 2, so
 * the position of Arm reveals the time and weight of the clips. Dial collects the texts of clip
 * events and can react to them through OnStep.
 */
namespace Gloamcraft.Platform.Tests;

public class ClipTests
{
    private const string Walk = """
        <Clip length="1" loop="true">
          <Curve path="Arm" moves="position" x="0 0, 1 4"/>
          <Curve component="Dial" reading="0 10"/>
          <Event time="0.5" call="Step" text="left"/>
        </Clip>
        """;

    private const string Stand = """<Clip length="1"><Curve path="Arm" moves="position" x="0 2"/></Clip>""";

    private const string Figure = """
        <Object name="Figure">
          <ClipPlayer clip="Walk" clips="Walk|Stand"/>
          <Dial/>
          <Object name="Arm"/>
        </Object>
        """;

    [Fact]
    public void Looping_clip_animates_transforms_and_fields_and_calls_methods_each_round()
    {
        using var stage = new Stage(("Walk.xml", Walk), ("Stand.xml", Stand), ("Figure.xml", Figure));
        var figure = Content.Clone(Content.Load<SceneObject>("Figure")!);
        var dial = figure.GetComponent<Dial>()!;
        stage.Step(0.25, 9);

        // Nine steps of 0.25 s make 2.25 rounds; a quarter into the third, x is 4 * 0.25 = 1.
        Assert.Equal(1, figure.Transform.Find("Arm")!.LocalPosition.x, 3);
        Assert.Equal(10, dial.Reading);
        Assert.Equal(9, dial.Notices);
        // The event was passed at 0.5 and 1.5 s, and 2.5 s is not yet reached.
        Assert.Equal(["left", "left"], dial.Steps);
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Clips_cross_fade_and_the_last_pose_stays()
    {
        using var stage = new Stage(("Walk.xml", Walk), ("Stand.xml", Stand), ("Figure.xml", Figure));
        var figure = Content.Clone(Content.Load<SceneObject>("Figure")!);
        var player = figure.GetComponent<ClipPlayer>()!;
        var arm = figure.Transform.Find("Arm")!;
        stage.Step(0.25, 2);
        // Walk freezes at 0.5 s, where its x is 2 as in Stand, so the fade does not show yet.
        player[Content.Load<Clip>("Walk")!].Speed = 0;
        player.CrossFade("Stand", 0.4f);
        stage.Step(0.1);
        Assert.Equal(2, arm.LocalPosition.x, 3);
        player[Content.Load<Clip>("Walk")!].NormalizedTime = 0;
        stage.Step(0.1);
        // Half of the 0.4 s fade has passed: half of 0 from Walk plus half of 2 from Stand.
        Assert.Equal(1, arm.LocalPosition.x, 3);
        stage.Step(0.3, 5);

        Assert.False(player.IsPlaying());
        Assert.Equal(2, arm.LocalPosition.x, 3);
    }

    [Fact]
    public void Clip_can_restart_itself_and_tolerates_a_destroyed_target()
    {
        // Without the loop and with the event at the end, the clip goes on only because OnStep
        // calls Play during the event.
        using var stage = new Stage(
            ("Walk.xml", Walk.Replace("loop=\"true\"", "").Replace("0.5", "1")), ("Stand.xml", Stand), ("Figure.xml", Figure));
        var figure = Content.Clone(Content.Load<SceneObject>("Figure")!);
        var player = figure.GetComponent<ClipPlayer>()!;
        var dial = figure.GetComponent<Dial>()!;
        dial.OnStep = () => player.Play();
        // The curve for Arm loses its target and must be skipped without a log entry.
        EngineObject.DestroyNow(figure.Transform.Find("Arm")!.SceneObject);
        stage.Step(0.25, 9);
        Assert.Equal(2, dial.Steps.Count);
        Assert.True(player.IsPlaying());
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Playing_clip_allocates_nothing()
    {
        // The event is removed because Step adds to a list, whose growth would count as garbage.
        using var stage = new Stage(
            ("Walk.xml", Walk.Replace("<Event time=\"0.5\" call=\"Step\" text=\"left\"/>", "")), ("Stand.xml", Stand),
            ("Figure.xml", Figure));
        _ = Content.Clone(Content.Load<SceneObject>("Figure")!);
        Assert.Equal(0, Garbage.Of(() => stage.Step(0.02, 50)));
    }
}

internal sealed class Dial : Component
{
    [Authored] private float reading;

    public float Reading => reading;
    public int Notices { get; private set; }
    public List<string> Steps { get; } = [];

    protected internal override void EngineFieldsAnimated() => Notices++;

    public Action? OnStep { get; set; }

    /// <summary>
    /// Called by the name in the Event's call attribute, with its text as argument, so renaming it
    /// breaks Walk.
    /// </summary>
    private void Step(string foot)
    {
        Steps.Add(foot);
        OnStep?.Invoke();
    }
}
