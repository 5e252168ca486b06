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
        ScriptedCircle.Enrol(play.Server, "Ada");
        bool IsLinked() => SocialNetworkModel.Instance.IsUserLinkedWithSocilaNetworkOnServer(SocialNetworkType.FACEBOOK);

        network.Answers.Enqueue(ScriptedNetwork.Failure);
        play.Tap(Connect).Tap("AlertPopup/Confirm");
        play.Mishaps.Plan("world", HandlerCode.LINK_REQUEST, MishapKind.Refuse);
        play.Tap(Connect).Tap("AlertPopup/Confirm");
        Assert.False(network.IsLoggedIn || IsLinked());

        // Without friends the list is there before the link is reported.
        play.Tap(Connect).Wait(Connected).Home().Tap("Navigation/Quests").Tap("Head/Tabs/ItemRenderer001").Step(2).Settle();
        Assert.True(play.Sees(NLocalization.Get("leaderboard_screen_friend_title")));

        play.Tap("Header/Settings");
        play.Mishaps.Plan("world", HandlerCode.UNLINK_REQUEST, MishapKind.Refuse);
        play.Tap(Connected).Settle();
        Assert.True(network.IsLoggedIn && IsLinked());

        play.Tap(Connected).Until(() => !IsLinked(), "the unlink");
        Assert.False(network.IsLoggedIn || play.Step(1).Sees(Connected));
    });
}
