using System.IO;
using Gloamcraft.Client;
using Gloamcraft.Server;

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
            // In a slow frame, the letters of a name arrive together with the Tab key.
            play.Write("Password/Text", "").Write("Name/Text", "Ada\t").Type(Play.CirclePassword).Tap("CircleSignInPopup/SignIn");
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
}
