/*
 * Tests when animation clips and animation states play sounds. The tests listen to the lines that
 * the sound engine reports for crash logs, where "PE" precedes the name of a posted event. The
 * listener and the audio system are static, so each test removes its listener and terminates the
 * audio before it compares.
 */
namespace Gloamcraft.Client.Tests;

public class AnimationSoundTests
{
    [Fact]
    public void Clip_sounds_are_registered_once_and_played_again_when_the_clip_repeats()
    {
        using var stage = new GuiStage();
        AudioInitializer.Initialize();
        stage.Step();
        stage.Step();
        var heard = new List<string>();
        SoundEngineAudioSystem.OnCrashReportLog += heard.Add;
        BespokeEventsController.Initialize(ftue: true);
        // The second call must not register the sounds again, or each pass of the clip would be
        // heard twice.
        BespokeEventsController.Initialize(ftue: false);
        var swing = Content.Load<Clip>("ArtPrefabs/Clips/Wizards/Twirl")!;
        var controller = new SceneObject("Figure").AddComponent<BespokeEventsController>();

        controller.PollAudioEventsManually(swing, 0.5f);
        controller.PollAudioEventsManually(swing, 0.9f);
        // A position of 0.1 after 0.9 means that the clip has begun again, so its sound is due a
        // second time.
        controller.PollAudioEventsManually(swing, 0.1f);
        controller.PollAudioEventsManually(swing, 0.4f);

        SoundEngineAudioSystem.OnCrashReportLog -= heard.Add;
        AudioSystem.Terminate();
        Assert.Equal(["PE ANIM_WIZARD_TWIRL", "PE ANIM_WIZARD_TWIRL"], heard);
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Animation_state_plays_sounds_when_it_begins_and_some_frames_after_it_ends()
    {
        using var stage = new GuiStage();
        AudioInitializer.Initialize();
        stage.Step();
        stage.Step();
        var heard = new List<string>();
        SoundEngineAudioSystem.OnCrashReportLog += heard.Add;
        var behaviour = new Heard { EnterEventName = "MINION_SPAWN", ExitEventName = "MINION_DIE", ExitEventOffsetFrames = 2 };
        behaviour.Switch(true);
        behaviour.OnUpdate();
        // Another update in the same state must not repeat the sound.
        behaviour.OnUpdate();
        Assert.Equal(["PE MINION_SPAWN"], heard);
        behaviour.Switch(false);
        // The offset is 2 frames, so the exit sound is still missing after one step.
        behaviour.OnUpdate();
        stage.Step();
        Assert.Single(heard);
        stage.Step();
        stage.Step();

        SoundEngineAudioSystem.OnCrashReportLog -= heard.Add;
        AudioSystem.Terminate();
        Assert.Equal(["PE MINION_SPAWN", "PE MINION_DIE"], heard);
    }

    private sealed class Heard : BehaviourPostAudioEvent
    {
        /// <summary>
        /// Sets the state directly, so that no animation has to run.
        /// </summary>
        public void Switch(bool on) => isInState = on;
    }
}
