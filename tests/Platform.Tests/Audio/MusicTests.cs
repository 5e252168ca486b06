using System.Linq;
using System.Text;

namespace Gloamcraft.Platform.Tests;

/// <summary>One piece of music at a time, and each comes in where the one before lets it.</summary>
public sealed class MusicTests : IDisposable
{
    private const int Rate = SoundRenderer.SampleRate;

    private readonly Stage stage = new(
        ("Tune.xml", """<SoundRecipe length="8" loop="true"/>"""),
        ("Fanfare.xml", """<SoundRecipe length="3"/>"""),
        ("Blow.xml", """<SoundRecipe length="1"/>"""));
    private readonly List<string> heard = [];

    public MusicTests()
    {
        Host.Options.IsMute = true;
        AudioEngine.Start(Rate);
        AudioEngine.LoadBank("Test", BundleWriter.Write([("Bank.xml", Encoding.UTF8.GetBytes("""
            <SoundBankFile>
              <buses><SoundBus name="Music" alone="true"/></buses>
              <sounds>
                <SoundCue name="Calm" files="Tune" bus="Music" loop="true" bar="2" fadeOut="1"/>
                <SoundCue name="Driving" files="Tune" bus="Music" loop="true" bar="2" entry="InStep"/>
                <SoundCue name="Climax" files="Tune" bus="Music" loop="true" bar="2" entry="OnBar"/>
                <SoundCue name="Menu" files="Tune" bus="Music" loop="true"/>
                <SoundCue name="Victory" files="Fanfare" bus="Music"/>
                <SoundCue name="Blow" files="Blow" limit="2"/>
                <SoundCue name="Swing" files="Blow" limit="2" full="DropNew"/>
              </sounds>
              <events>
                <SoundEvent names="CALM" play="Calm"/>
                <SoundEvent names="DRIVING" play="Driving"/>
                <SoundEvent names="CLIMAX" play="Climax"/>
                <SoundEvent names="MENU" play="Menu"/>
                <SoundEvent names="LATER" play="Menu" delay="2"/>
                <SoundEvent names="WON" play="Victory|Menu"/>
                <SoundEvent names="BLOW" play="Blow"/>
                <SoundEvent names="SWING" play="Swing"/>
              </events>
            </SoundBankFile>
            """))]));
        AudioEngine.Heard += Note;
    }

    public void Dispose()
    {
        AudioEngine.Heard -= Note;
        AudioEngine.Stop();
        stage.Dispose();
    }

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
    public void A_piece_comes_in_when_the_one_before_lets_it(string events, string expected)
    {
        Post("CALM", 0.5);
        foreach (var name in events.Split(' '))
            Post(name, 0);
        Pass(8);

        Assert.Equal(expected, string.Join(", ", heard));
        Assert.Single(AudioEngine.Music);
    }

    private void Note(HeardSound sound) => heard.Add(FormattableString.Invariant($"{sound.Cue} {sound.Time:0.0}"));

    private void Post(string name, double seconds)
    {
        AudioEngine.Post(name, null);
        Pass(seconds);
    }

    private void Pass(double seconds)
    {
        for (var passed = 0.0; passed < seconds - 0.001; passed += 0.1)
        {
            stage.Step();
            AudioEngine.Render();
        }
    }
}
