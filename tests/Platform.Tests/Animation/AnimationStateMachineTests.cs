/*
 * Steps a StateMachine through a small machine written as XML and checks its state, the progress
 * of its clip and the calls its behaviours get. Start builds a fresh stage and a machine that
 * begins in Closed, the first state listed. Parameters take effect at the next stage.Step, while
 * Play and deactivating the object act at once.
 */
using System.Linq;

namespace Gloamcraft.Platform.Tests;

public class AnimationStateMachineTests
{
    /// <summary>
    /// A To outside a State names no source state, and an On creates a state named after its
    /// trigger. Knock and Fallen are used before they are declared, so the parser must not depend
    /// on their order. Knock has no type and acts as a trigger.
    /// </summary>
    private const string Door = """
        <Machine>
          <Parameter name="Speed" type="Float"/>
          <State name="Closed"><StateRecorder/></State>
          <State name="Ajar" clip="Half"><StateRecorder/><To state="Open" at="1"/><To state="Closed" when="Speed&lt;0"/></State>
          <State name="Open"/>
          <On trigger="Push" clip="Half"/>
          <To state="Ajar" when="Knock &amp; Speed>0.5"/>
          <To state="Fallen" when="Speed>9"/>
          <State name="Fallen" clip="Half"><StateRecorder/></State>
          <Parameter name="Knock"/>
          <On trigger="Swing" clip="Half" speedBy="Speed"/>
        </Machine>
        """;

    private static StateMachine Start(out Stage stage)
    {
        // Half runs for one second and lifts y from 0 to 2, so at normal speed NormalizedTime
        // equals the seconds played.
        stage = new Stage(("Door.xml", Door), ("Half.xml", """<Clip length="1"><Curve moves="position" y="0 0, 1 2"/></Clip>"""));
        var machine = new SceneObject("Door").AddComponent<StateMachine>();
        machine.Machine = Content.Load<Machine>("Door");
        return machine;
    }

    [Fact]
    public void Trigger_is_kept_until_a_transition_uses_it()
    {
        var machine = Start(out var stage);
        using var _ = stage;
        // Speed is still 0, so Speed>0.5 fails and Knock has to wait.
        machine.SetTrigger("Knock");
        stage.Step();
        Assert.True(machine.CurrentState().IsName("Closed"));
        machine.SetFloat("Speed", 1);
        stage.Step();
        Assert.True(machine.CurrentState().IsName("Ajar"));
        Assert.False(machine.GetBool("Knock"));
        // Four steps of 0.3 s pass the end of the one-second clip, where Ajar leads to Open.
        stage.Step(0.3, 4);
        Assert.True(machine.CurrentState().IsName("Open"));
        // No parameter has this name; the call must be ignored without a log entry.
        machine.SetTrigger("Nobody");
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Each_state_machine_has_its_own_behaviours_that_are_told_about_their_state()
    {
        var machine = Start(out var stage);
        using var _ = stage;
        var other = new SceneObject("Other").AddComponent<StateMachine>();
        other.Machine = Content.Load<Machine>("Door");
        stage.Step();
        machine.Play("Ajar");
        // One text per recorder in file order: Closed was entered and left, Ajar entered, Fallen
        // not reached.
        Assert.Equal("+-,+,", string.Join(",", machine.GetBehaviours<StateRecorder>().Select(recorder => recorder.Text)));
        Assert.Equal("+,,", string.Join(",", other.GetBehaviours<StateRecorder>().Select(recorder => recorder.Text)));
    }

    [Fact]
    public void Transition_with_a_lasting_condition_is_taken_once()
    {
        var machine = Start(out var stage);
        using var _ = stage;
        machine.SetFloat("Speed", 10);
        stage.Step(0.1, 4);
        // Speed stays above 9; taking the transition again would restart the clip and keep the
        // time below 0.4.
        Assert.Equal(0.4f, machine.CurrentState().NormalizedTime, 3);
        Assert.Equal("+-,,+", string.Join(",", machine.GetBehaviours<StateRecorder>().Select(recorder => recorder.Text)));
    }

    [Fact]
    public void Parameter_can_control_the_speed_of_a_state()
    {
        var machine = Start(out var stage);
        using var _ = stage;
        machine.SetTrigger("Swing");
        machine.SetFloat("Speed", 0.5f);
        stage.Step(0.1, 4);
        // 0.4 s at half speed advance the clip by 0.2.
        Assert.Equal(0.2f, machine.CurrentState().NormalizedTime, 3);
    }

    [Fact]
    public void Disabled_state_machine_pauses_and_is_reset_when_its_object_is_deactivated()
    {
        var machine = Start(out var stage);
        using var _ = stage;
        machine.SetTrigger("Push");
        stage.Step(0.1, 4);
        var time = machine.CurrentState().NormalizedTime;
        machine.EngineEnabled = false;
        stage.Step(0.1, 4);
        Assert.Equal((true, time), (machine.CurrentState().IsName("Push"), machine.CurrentState().NormalizedTime));
        machine.SceneObject.Active = false;
        // No step lies between, so deactivating must itself reset the state.
        Assert.True(machine.CurrentState().IsName("Closed"));
    }

    [Fact]
    public void State_machine_restarts_when_its_object_is_activated_again()
    {
        var machine = Start(out var stage);
        using var _ = stage;
        machine.SetTrigger("Push");
        stage.Step(0.25, 4);
        Assert.True(machine.CurrentState().IsName("Push"));
        // After 4 * 0.25 = 1 s the clip is at its end, but Push remains the state.
        Assert.Equal(2, machine.Transform.LocalPosition.y, 3);
        machine.SceneObject.Active = false;
        machine.SceneObject.Active = true;
        Assert.True(machine.CurrentState().IsName("Closed"));
    }
}

internal sealed class StateRecorder : StateBehaviour
{
    [NonSerialized] public string Text = "";

    protected internal override void OnStateEnter(StateMachine machine, StateInfo state) => Text += "+";

    protected internal override void OnStateExit(StateMachine machine, StateInfo state) => Text += "-";
}
