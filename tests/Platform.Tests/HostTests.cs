/*
 * Checks that TestHost.Start clears away a host that was started directly and never stopped,
 * together with its objects.
 */
namespace Gloamcraft.Platform.Tests;

public class HostTests
{
    [Fact]
    public void TestHost_replaces_a_host_that_was_not_stopped()
    {
        Host.Start(new HostOptions { Mode = HostMode.None, ManualClock = true, FirstScene = "" }, () => { });
        var forgotten = new SceneObject("Forgotten");
        using var next = TestHost.Start();
        Assert.False(forgotten.Alive());
    }
}
