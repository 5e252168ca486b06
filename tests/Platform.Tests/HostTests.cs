namespace Gloamcraft.Platform.Tests;

public class HostTests
{
    [Fact]
    public void A_host_that_a_test_left_behind_makes_way_for_the_next()
    {
        Host.Start(new HostOptions { Mode = HostMode.None, ManualClock = true, FirstScene = "" }, () => { });
        var forgotten = new SceneObject("Forgotten");
        using var next = TestHost.Start();
        Assert.False(forgotten.Alive());
    }
}
