using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class LoginTests : IDisposable
{
    private readonly ConcurrentBag<string> log = [];
    private string folder = Directory.CreateTempSubdirectory("gloamcraft").FullName;
    private GameServer server;

    public LoginTests() => server = Start();

    private GameServer Start() => GameServer.Start(new ServerOptions
    {
        DataFile = Path.Combine(folder, "server.db"),
        Mechanics = new NoMechanics(),
        Log = log.Add,
    });

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>Restarts the server with the files as they are now, as after a crash.</summary>
    private void Crash()
    {
        var found = Directory.CreateTempSubdirectory("gloamcraft").FullName;
        foreach (var file in Directory.GetFiles(folder))
            File.Copy(file, Path.Combine(found, Path.GetFileName(file)));
        Dispose();
        folder = found;
        server = Start();
    }

    private OSLoginStatus AskForWorld(SocialNetworkLoginInfo identity)
    {
        using var client = new TestClient(server.AccountPort);
        return client.Ask<OSLoginResponse>(
            HandlerCode.OVERSEER_LOGIN_OR_REGISTER, new OSLoginRequest { loginInfo = identity })!.status;
    }

    private GWLoginResponse Login(SocialNetworkLoginInfo identity)
    {
        using var client = new TestClient(server.WorldPort);
        return client.Login(identity, true)!;
    }

    [Fact]
    public void Second_server_with_the_same_database_does_not_start() =>
        Assert.Contains("already running", Assert.Throws<IOException>(Start).Message);

    [Fact]
    public void Warm_up_succeeds_and_registers_nobody()
    {
        server.WarmUp();
        Assert.DoesNotContain(log, line => line.Contains("failed"));
        Assert.Equal(1, Login(TestClient.Guest("ann")).loginId);
    }

    [Fact]
    public void Banned_player_is_disconnected_and_cannot_log_in_until_the_ban_ends()
    {
        var guest = TestClient.Guest("ann");
        using var client = new TestClient(server.WorldPort);
        client.Login(guest);
        var player = Assert.Single(server.FindPlayers("Ann"));
        server.SetBanned(player.Id, true);
        while (client.Read() != null)
        {
        }
        Crash();
        Assert.Equal(GWLoginStatus.USER_BANNED, Login(guest).status);
        server.SetBanned(player.Id, false);
        Assert.Equal(GWLoginStatus.LOGIN_SUCCESS, Login(guest).status);
    }

    [Fact]
    public void New_player_can_log_in_again_after_a_server_crash()
    {
        var guest = TestClient.Guest("ann");
        Assert.Equal(OSLoginStatus.REGISTER, AskForWorld(guest));
        GWLoginResponse first;
        using (var client = new TestClient(server.WorldPort))
        {
            first = client.Login(guest)!;
            Assert.Equal(50, client.WaitFor<Wallet>(MessageCodeZL.WALLET_BROADCAST).hardCurrency);
        }
        Assert.Equal(GWLoginStatus.REGISTRATION_SUCCESS, first.status);
        var state = TestClient.StateIn(first);
        Assert.Equal(
            (WizardLoginResponse.LoginStatus.LoginSuccess, "ann", first.loginId),
            (state.status, state.userInfo!.name, state.userInfo.userId));

        foreach (var file in Directory.GetFiles(folder))
        {
            Assert.True(
                OperatingSystem.IsWindows()
                    || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite), file);
        }

        Crash();
        var stored = first.loginInfoList.First(info => info.snType == SocialNetworkType.VORHALE_LOGIN_ID);
        Assert.Equal(OSLoginStatus.LOGIN, AskForWorld(stored));
        foreach (var identity in new[] { stored, guest, stored })
        {
            var again = Login(identity);
            Assert.Equal((GWLoginStatus.LOGIN_SUCCESS, first.loginId), (again.status, again.loginId));
        }
    }

    [Fact]
    public void Login_with_a_wrong_proof_is_refused()
    {
        var first = Login(TestClient.Guest("ben"));
        var stored = first.loginInfoList.First(info => info.snType == SocialNetworkType.VORHALE_LOGIN_ID);
        Assert.Equal(GWLoginStatus.LOGIN_FAILED, Login(TestClient.Guest("ben", "other proof")).status);
        stored.validationData = [1, 2, 3];
        Assert.Equal(GWLoginStatus.VORHALE_LOGIN_ID_VALIDATION_FAILED, Login(stored).status);
        stored.snId = "999";
        Assert.Equal(OSLoginStatus.REGISTER, AskForWorld(stored));
        Assert.Equal(GWLoginStatus.VORHALE_LOGIN_ID_VALIDATION_FAILED, Login(stored).status);
        Assert.Null(Login(new SocialNetworkLoginInfo()).customPayload);
    }

    [Fact]
    public void Device_in_use_stays_logged_in_after_logins_on_many_others()
    {
        using var world = new TestWorld();
        var home = Enter(TestClient.Guest("ann")).loginInfoList.First(info => info.snType == SocialNetworkType.VORHALE_LOGIN_ID);
        for (var visit = 0; visit <= Limits.ProofsOfAccount; visit++)
        {
            Enter(TestClient.Guest("ann"));
            Assert.Equal(GWLoginStatus.LOGIN_SUCCESS, Enter(home).status);
        }

        GWLoginResponse Enter(SocialNetworkLoginInfo identity)
        {
            world.Pass(TimeSpan.FromMinutes(1));
            using var client = new TestClient(world.Server.WorldPort);
            return client.Login(identity, true)!;
        }
    }
}
