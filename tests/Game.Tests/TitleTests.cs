using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

[Collection(nameof(Serial))]
public class TitleTests
{
    [Fact]
    public void Idle_title_screen_allocates_nothing() => StandStill(HostMode.None);

    [DisplayFact]
    public void Idle_title_screen_is_drawn_without_allocating() => StandStill(HostMode.Hidden);

    private static void StandStill(HostMode mode)
    {
        using var host = TestHost.Start(mode, start: ClientProgram.Start);
        host.Show("Title/Backdrop");
        host.Step(frames: 60);
        Assert.Equal(0, Garbage.Of(() => host.Step(frames: 60)));
    }

    [Fact]
    public void Title_picture_moves_with_the_pointer()
    {
        using var host = TestHost.Start(start: ClientProgram.Start);
        host.Show("Title/Backdrop");
        Input.ReportMove(Screen.Width, Screen.Height / 2f);
        host.Step(frames: 120);
        Assert.InRange(SceneObject.Find("NearHills")!.Transform.Position.x, -0.035f, -0.03f);
    }
}
