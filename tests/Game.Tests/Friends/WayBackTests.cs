using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>A player whom the circle knows, at a server that outlives the player's data folders.</summary>
public sealed class WayBackTests
{
    private const string Name = "Ada Moss", Password = "owls at midnight";

    [Fact]
    public void Who_has_lost_everything_else_comes_back_with_name_and_password() => FreshProgram.Run(() =>
    {
        using var server = GameServer.Start(LocalServer.Options() with { MakesVeterans = true });
        var address = new Uri(server.SettingsUrl).Authority;
        var player = FreshProgram.Run(() =>
        {
            using var play = Start(address, hasPlayed: false);
            SocialNetworkModel.Instance.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: true);
            play.Until(() => SocialNetworkModel.Instance.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK), "the link");
            return UserModel.Instance.UserId;
        });
        Assert.Equal(player, FreshProgram.Run(() =>
        {
            using var play = Start(address, hasPlayed: true);
            return UserModel.Instance.UserId;
        }));
        Assert.Equal(player, FreshProgram.Run(() =>
        {
            using var play = Start(address, hasPlayed: false);
            var newcomer = UserModel.Instance.UserId;
            Services.SocialNetwork.LogIn([], false, _ => WayBack.Load());
            play.Until(() => UserModel.Instance.UserId is not 0 and var id && id != newcomer, "another player").Wait("Battle");
            return UserModel.Instance.UserId;
        }));
    });

    /// <summary>A new data folder. Whoever is asked is somebody who types fast.</summary>
    private static Play Start(string address, bool hasPlayed)
    {
        var play = Play.Start(new PlayOptions { Server = address, Pictures = false });
        CircleNetwork.Dialog = static signIn => signIn.Try(Name, Password, "lantern light", mayCreate: true, static _ => { });
        WayBack.AskNewcomer = answer => answer(hasPlayed);
        return play.Wait("Battle");
    }
}
