using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class LinkTests
{
    private const string Connect = "Friends/Connect", Connected = "Friends/Connected";

    [Fact]
    public void Whatever_goes_wrong_with_a_link_the_next_try_works() => FreshProgram.Run(() =>
    {
        var network = new ScriptedNetwork("Ada");
        Services.SocialNetwork = network;
        using var play = Play.StartVeteran().Tap("Header/Settings");
        bool IsLinked() => SocialNetworkModel.Instance.IsUserLinkedWithSocilaNetworkOnServer(SocialNetworkType.FACEBOOK);

        network.Answers.Enqueue(ScriptedNetwork.Failure);
        play.Tap(Connect).Tap("AlertPopup/Confirm");
        play.Mishaps.Plan("world", HandlerCode.LINK_REQUEST, MishapKind.Refuse);
        play.Tap(Connect).Tap("AlertPopup/Confirm");
        Assert.False(network.IsLoggedIn || IsLinked());

        play.Tap(Connect).Wait(Connected);
        play.Mishaps.Plan("world", HandlerCode.UNLINK_REQUEST, MishapKind.Refuse);
        play.Tap(Connected).Settle();
        Assert.True(network.IsLoggedIn && IsLinked());

        play.Tap(Connected).Wait(Connect);
        Assert.False(network.IsLoggedIn || IsLinked());
    });
}
