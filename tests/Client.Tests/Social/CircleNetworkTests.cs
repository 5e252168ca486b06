/*
 * Runs CircleNetwork against a GameServer in this process, with the sign-in dialog replaced by a
 * static delegate. The constructor answers that dialog with a valid member and points the client
 * at the server; Meet does the latter again after a restart. SignIn and Ask go through Wait, which
 * steps the host until the client's callback has come, so that tests read as plain sequences.
 */
using Gloamcraft.Battle;
using Gloamcraft.Server;

namespace Gloamcraft.Client.Tests;

/// <summary>Tests the client's side of the circle, with a server that is restarted and replaced.</summary>
public sealed class CircleNetworkTests : IDisposable
{
    private const string Password = "owls at midnight";

    private readonly TestHost host = TestHost.Start(HostMode.None, start: ClientProgram.Start);
    private readonly CircleNetwork network = new();
    private GameServer server = Start();

    public CircleNetworkTests()
    {
        CircleNetwork.Dialog = signIn => signIn.Try("Ada Moss", Password, "lantern light", mayCreate: true, static _ => { });
        Meet("home");
    }

    public void Dispose()
    {
        server.Dispose();
        host.Dispose();
        // The settings take effect by being constructed. This empty set replaces the test's
        // address, which would otherwise outlast the test.
        _ = new CircleSettings();
    }

    [Fact]
    public void Member_stays_signed_in_until_the_server_refuses_the_token()
    {
        Assert.False(SignIn().HasFailed);
        Assert.False(Ask().HasFailed);
        var token = network.AccessToken;
        server.Dispose();
        Assert.True(Ask().HasFailed);
        // A server that is merely out of reach doesn't end the membership. The second
        // CircleNetwork has the same token, so it is kept outside the instance.
        Assert.Equal((true, token, "Ada Moss"), (network.IsLoggedIn, new CircleNetwork().AccessToken, network.PlayerName));

        // The client must not send its token to another server. A server that no longer knows the member signs him out.
        server = Start();
        // Both calls of Meet name the same new server, so it is the id alone that hides the token
        // and brings it back.
        Meet("elsewhere");
        Assert.Equal((false, null), (network.IsLoggedIn, network.AccessToken));
        Meet("home");
        Assert.Equal(token, network.AccessToken);
        Assert.True(Ask().HasFailed);
        Assert.Equal((false, "Ada Moss"), (network.IsLoggedIn, network.Name));
    }

    [Fact]
    public void Invalid_sign_in_data_is_reported_and_the_dialog_stays_open()
    {
        CircleSignIn? dialog = null;
        CircleNetwork.Dialog = opened => dialog = opened;
        NetworkAnswer? end = null;
        network.LogIn([], false, answer => end = answer);
        CircleAnswer Try(string name, string password, string word, bool mayCreate = true) =>
            Wait<CircleAnswer>(heard => dialog!.Try(name, password, word, mayCreate, heard));

        Assert.Equal(CircleAnswer.ShortPassword, Try("Ada", "seven77", "a long word"));
        // The text has nine characters, but only five without the spaces around it.
        Assert.Equal(CircleAnswer.ShortWord, Try("Ada", Password, " short   "));
        // U+202E is an invisible character that reverses the direction of the text after it.
        Assert.Equal(CircleAnswer.BadName, Try("A\u202Eda", Password, "a long word"));
        Assert.Equal(CircleAnswer.UnknownName, Try("Ada", Password, "a long word", mayCreate: false));
        Assert.Equal(CircleAnswer.ShortWord, Try("Ada", Password, ""));
        // Refused attempts leave LogIn unanswered; only success or Cancel ends it.
        Assert.Null(end);
        Assert.Equal(CircleAnswer.Done, Try("Ada", Password, "a long word"));
        Assert.False(end!.Value.HasFailed);

        network.LogOut();
        network.LogIn([], false, answer => end = answer);
        // Try reads the variable at each call, so it now uses the second dialog. The password is
        // long enough to get past the length check and be compared.
        Assert.Equal(CircleAnswer.WrongPassword, Try("Ada", "some other one", "a long word"));
        dialog!.Cancel();
        Assert.True(end!.Value.IsCancelled);
    }

    /// <summary>Starts a server whose limit for password attempts recovers much faster.</summary>
    private static GameServer Start() => GameServer.Start(new ServerOptions
    {
        Mechanics = new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>),
        BattleTickMillis = 1,
        Log = static _ => { },
    });

    private void Meet(string id) =>
        _ = new CircleSettings { Address = server.SettingsUrl.Replace("settings", "circle/"), Id = id };

    private NetworkAnswer SignIn() => Wait<NetworkAnswer>(heard => network.LogIn([], false, heard));

    private NetworkAnswer Ask() => Wait<NetworkAnswer>(heard => network.Get("me", heard));

    /// <summary>
    /// T is a struct, so that null can mean "no answer yet". The condition is tested before the
    /// first step, so an answer given within ask needs no frame.
    /// </summary>
    private T Wait<T>(Action<Action<T>> ask) where T : struct
    {
        T? answer = null;
        ask(heard => answer = heard);
        for (var deadline = Environment.TickCount64 + Hang.Limit; answer == null; host.Step(0.001))
            Assert.True(Environment.TickCount64 < deadline, "Nobody answers.");
        return answer.Value;
    }
}
