using System.IO;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests that a member of the circle can recover the account when the data folder is lost.</summary>
public sealed class AccountRecoveryTests
{
    [Fact]
    public void Account_can_be_recovered_on_a_new_device_with_name_and_password() => FreshProgram.Run(() =>
    {
        using var server = GameServer.Start(LocalServer.Options() with { MakesVeterans = true });
        var options = new PlayOptions { Server = new Uri(server.SettingsUrl).Authority, Pictures = false };
        var player = FreshProgram.Run(() =>
        {
            // Nobody has an account to recover yet, so the start does not ask.
            using var play = Play.Start(options).Wait("Battle").JoinCircle("Ada");
            return UserModel.Instance.UserId;
        });
        Assert.Equal(player, FreshProgram.Run(() =>
        {
            using var play = Play.Start(options).Tap("I have played before").Tap("CircleSignInPopup/Close");
            play.Tap("I have played before").Step(1).Type("Eve").Back().Gone("CircleSignInPopup");
            play.Tap("I have played before").Write("Name/Text", "Eve").Write("Password/Text", Play.CirclePassword);
            play.Tap("CircleSignInPopup/SignIn").Wait("Nobody in the Lantern Circle has this name.");
            // In a slow frame, the name, the Tab key and the password arrive together.
            play.Write("Password/Text", "").Write("Name/Text", "Ada\ta wrong one\n").Wait("The password is wrong.");
            Assert.Equal("Ada", play.Read("Name/Text"));
            play.Write("Password/Text", Play.CirclePassword).Tap("CircleSignInPopup/SignIn");
            play.Wait("Battle").OpenFriends().Wait("My circle");
            return UserModel.Instance.UserId;
        }));
        Assert.Equal(player, FreshProgram.Run(() =>
        {
            using var play = Play.Start(options).Tap("New player").Wait("Battle").Tap("Header/Settings").Tap("Friends/Link");
            var newcomer = UserModel.Instance.UserId;
            play.SignIn("Ada", Play.CircleWord).Wait("Load the other player?").Tap("AlertPopup/Confirm");
            play.Until(() => UserModel.Instance.UserId is not 0 and var id && id != newcomer, "another player").Wait("Battle");
            var other = UserModel.Instance.UserId;
            play.Tap("Header/Settings").Tap("Friends/Link").Tap("CircleMemberPopup/SignOut");
            play.Until(() => UserModel.Instance.UserId == newcomer, "the computer's own player").Wait("Battle");
            return other;
        }));
    });

    [Fact]
    public void Player_who_chose_new_player_by_mistake_is_asked_again_at_the_next_start() => FreshProgram.Run(() =>
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        ServerOptions AtFolder(bool makesVeterans) =>
            LocalServer.Options() with { DataFile = Path.Combine(folder, "players.db"), MakesVeterans = makesVeterans };
        PlayOptions At(GameServer server, string data = "") =>
            new() { Server = new Uri(server.SettingsUrl).Authority, Pictures = false, DataFolder = data };
        long player;
        using (var server = GameServer.Start(AtFolder(makesVeterans: true)))
        {
            var options = At(server);
            player = FreshProgram.Run(() =>
            {
                using var play = Play.Start(options).Wait("Battle").JoinCircle("Ada");
                return UserModel.Instance.UserId;
            });
        }
        using (var server = GameServer.Start(AtFolder(makesVeterans: false)))
        {
            var options = At(server, Path.Combine(folder, "home"));
            FreshProgram.Run(() =>
            {
                using var play = Play.Start(options).Tap("New player")
                    .Until(() => BattleMaster.Instance != null, "the first lesson");
            });
            Assert.Equal(player, FreshProgram.Run(() =>
            {
                using var play = Play.Start(options).Tap("I have played before").SignIn("Ada").Wait("Battle");
                return UserModel.Instance.UserId;
            }));
        }
        Directory.Delete(folder, recursive: true);
    });

    /// <summary>
    /// A member of the circle plays on a computer whose own player is new. Whatever makes the program forget the stored login, or
    /// keeps it from being used, both players can be reached afterwards.
    /// </summary>
    [Fact]
    public void Own_player_and_member_of_the_circle_return_after_restarts() => FreshProgram.Run(() =>
    {
        var home = Directory.CreateTempSubdirectory().FullName;
        using var server = GameServer.Start(LocalServer.Options() with { MakesVeterans = true });
        var options = new PlayOptions { Server = new Uri(server.SettingsUrl).Authority, Pictures = false, DataFolder = home };
        var ada = server.RegisterMember("Ada");
        FreshProgram.Run(() =>
        {
            using var play = Play.Start(options).Tap("I have played before").SignIn("Ada").Wait("Battle");
            Assert.Equal(ada, UserModel.Instance.UserId);
            play.Tap("Header/Settings").Tap("Friends/Link").Wait("CircleMemberPopup/SignOut");
            // Only the circle can bring this player back to this computer.
            Assert.False(play.Sees("CircleMemberPopup/Leave"));
        });

        using (var elsewhere = new TestClient(server.WorldPort))
        {
            elsewhere.Login(TestClient.Guest("Ada"), force: true, device: "another");
            FreshProgram.Run(() =>
            {
                using var play = Play.Start(options).Wait("*or on another device*").Tap("AlertPopup/Cancel")
                    .Wait("I have played before");
            });
        }
        FreshProgram.Run(() =>
        {
            // Ada is still signed in to the circle, so no password is needed.
            using var play = Play.Start(options).Tap("I have played before").Wait("Battle");
            Assert.Equal(ada, UserModel.Instance.UserId);
        });

        server.Accounts.SetBanned(ada, isBanned: true);
        FreshProgram.Run(() =>
        {
            using var play = Play.Start(options).Wait("This account has been closed*");
            var hasLeft = false;
            Platform.Services.LeaveProgram = () => hasLeft = true;
            play.Tap("AlertPopup/Confirm").Until(() => hasLeft, "the end");
        });
        server.Accounts.SetBanned(ada, isBanned: false);
        var own = FreshProgram.Run(() =>
        {
            using var play = Play.Start(options).Tap("New player").Wait("Battle").Tap("Header/Settings").Tap("Friends/Link");
            var id = UserModel.Instance.UserId;
            play.Wait("Load the other player?").Tap("AlertPopup/Confirm").Until(() => UserModel.Instance.UserId == ada, "Ada");
            return id;
        });

        // Ada leaves the circle on her own computer.
        server.World.Transact(transaction => transaction.Feature<Circle>().Members.Remove("member Ada"));
        server.Accounts.Unlink(SocialNetworkType.FACEBOOK, ada);
        FreshProgram.Run(() =>
        {
            using var play = Play.Start(options).Wait("Battle").Tap("Header/Settings").Tap("Friends/Link");
            Assert.Equal(ada, UserModel.Instance.UserId);
            play.Wait("This player comes from another computer*").Tap("AlertPopup/Confirm")
                .Until(() => UserModel.Instance.UserId == own, "the computer's own player");
        });
        Directory.Delete(home, recursive: true);
    });
}
