/*
 * Posts events to a muted SoundStage and compares the cues that started, with their times, as
 * text. Calm starts at 0.1 s, so its bars of 2 s begin at 2.1, 4.1 and so on; cues marked InStep
 * or OnBar wait for such a bar, while Menu and the fanfares start in the next frame. The engine is
 * static, so Dispose has to stop it before the next test.
 */
namespace Gloamcraft.Platform.Tests;

/// <summary>
/// Tests that only one piece of music plays at a time, and that the next one starts where the present one allows it.
/// </summary>
public sealed class MusicTests : IDisposable
{
    /// <summary>
    /// Drums is not on the Music bus, so it can sound along with a piece. Names joined as in
    /// Victory|Menu play one after the other; Tune lasts 8 s and Fanfare 3 s.
    /// </summary>
    private readonly SoundStage stage = new(
        """
        <SoundBankFile>
          <buses><SoundBus name="Music" alone="true"/></buses>
          <sounds>
            <SoundCue name="Calm" files="Tune" bus="Music" loop="true" bar="2" fadeOut="1"/>
            <SoundCue name="Driving" files="Tune" bus="Music" loop="true" bar="2" entry="InStep"/>
            <SoundCue name="Climax" files="Tune" bus="Music" loop="true" bar="2" entry="OnBar"/>
            <SoundCue name="Menu" files="Tune" bus="Music" loop="true"/>
            <SoundCue name="Drums" files="Tune" loop="true" limit="1" bar="2" entry="InStep"/>
            <SoundCue name="Victory" files="Fanfare" bus="Music"/>
            <SoundCue name="Defeat" files="Fanfare" bus="Music"/>
          </sounds>
          <events>
            <SoundEvent names="CALM" play="Calm"/>
            <SoundEvent names="DRIVING" play="Driving"/>
            <SoundEvent names="CLIMAX" play="Climax"/>
            <SoundEvent names="MENU" play="Menu"/>
            <SoundEvent names="LATER" play="Menu" delay="2"/>
            <SoundEvent names="WEAK" play="Drums"/>
            <SoundEvent names="WON" play="Victory|Menu"/>
            <SoundEvent names="LOST" play="Defeat|Menu"/>
            <SoundEvent names="SAFE" stop="Drums"/>
          </events>
          <watches>
            <SoundWatch parameter="HEALTH" below="25" post="WEAK"/>
            <SoundWatch parameter="WALLS" below="25" post="WEAK" postAbove="SAFE"/>
          </watches>
        </SoundBankFile>
        """,
        isMute: true,
        ("Tune.xml", """<SoundRecipe length="8" loop="true"/>"""), ("Fanfare.xml", """<SoundRecipe length="3"/>"""));

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// A new request drops a waiting piece: in DRIVING MENU, Driving is not heard, and in DRIVING
    /// CALM the current piece just goes on. In LOST WON both fanfares begin in the same frame, but
    /// Menu follows Victory, at 0.6 + 3 = 3.6.
    /// </summary>
    [Theory]
    [InlineData("DRIVING", "Calm 0.1, Driving 2.1")]
    [InlineData("CLIMAX", "Calm 0.1, Climax 2.1")]
    [InlineData("MENU", "Calm 0.1, Menu 0.6")]
    [InlineData("LATER", "Calm 0.1, Menu 2.5")]
    [InlineData("CALM", "Calm 0.1")]
    [InlineData("WON", "Calm 0.1, Victory 0.6, Menu 3.6")]
    [InlineData("DRIVING MENU", "Calm 0.1, Menu 0.6")]
    [InlineData("DRIVING CALM", "Calm 0.1")]
    [InlineData("WON WON", "Calm 0.1, Victory 0.6, Menu 3.6")]
    [InlineData("LOST WON", "Calm 0.1, Defeat 0.6, Victory 0.6, Menu 3.6")]
    public void Next_piece_starts_when_the_current_one_allows_it(string events, string expected)
    {
        stage.Post("CALM", 0.5);
        foreach (var name in events.Split(' '))
            stage.Post(name);
        stage.Pass(8);

        Assert.Equal(expected, string.Join(", ", stage.Heard));
        Assert.Single(AudioEngine.Music);
    }

    /// <summary>
    /// HEALTH falls to 24 at 1.5 s, and Drums starts on the bar at 2.1 although the value is 80
    /// again by then. Later falls add nothing, as Drums still sounds and has a limit of 1.
    /// </summary>
    [Fact]
    public void Layer_starts_on_the_bar_when_its_parameter_falls_below_the_threshold()
    {
        stage.Post("CALM", 0.5);
        foreach (var health in (float[])[100, 30, 24, 80, 24, 80, 5])
        {
            AudioEngine.SetParameter("HEALTH", health, null);
            stage.Pass(0.5);
        }

        stage.Pass(2);
        Assert.Equal("Calm 0.1, Drums 2.1", string.Join(", ", stage.Heard));
    }

    /// <summary>
    /// Unlike HEALTH, WALLS posts SAFE on rising: 60 at 2.5 s stops Drums, and 24 at 6.5 s starts
    /// it anew on the bar at 8.1.
    /// </summary>
    [Fact]
    public void Layer_ends_when_its_parameter_has_risen_above_the_threshold()
    {
        stage.Post("CALM", 0.5);
        foreach (var health in (float[])[24, 60, 80, 24])
        {
            AudioEngine.SetParameter("WALLS", health, null);
            stage.Pass(2);
        }

        Assert.Equal("Calm 0.1, Drums 2.1, Drums 8.1", string.Join(", ", stage.Heard));
    }
}
