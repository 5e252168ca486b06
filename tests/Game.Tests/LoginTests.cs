using System.IO;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests the login from the first scene to the main menu, with all kinds of errors.</summary>
public sealed class LoginTests : IDisposable
{
    private static readonly ServerStep[] everyStep =
    [
        new("web", 1), new("accounts", FaultInjector.Connecting), new("accounts", HandlerCode.OVERSEER_LOGIN_OR_REGISTER),
        new("world", FaultInjector.Connecting), new("world", HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER), new("web", 2),
    ];

    private readonly string data = Directory.CreateTempSubdirectory("login-").FullName;

    public void Dispose() => Directory.Delete(data, true);

    [Fact]
    public void Next_start_logs_in_the_same_player()
    {
        var player = FreshProgram.Run(LogIn);
        Assert.NotEqual(0, player);
        Assert.Equal(player, FreshProgram.Run(LogIn));
        foreach (var file in new[] { "protection.key", "preferences.json", "device-id" })
        {
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(data, file)));
        }
    }

    [Fact]
    public void Progress_bar_is_full_before_the_menu_appears() => FreshProgram.Run(() =>
    {
        using var run = new LoginRun(data);
        var progress = 0f;
        run.Play.Framed += () =>
            progress = Platform.SceneObject.Find("Screen/Progress")?.GetComponent<NProgressBar>()?.Position ?? progress;
        run.ToTheMenu();
        Assert.Equal(1f, progress);
    });

    [Fact]
    public void Unreachable_server_is_not_replaced_by_the_built_in_one() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new PlayOptions { Server = "127.0.0.1:1", DataFolder = data, Pictures = false })
            .Expect("settings not fetched").Wait("Content/Message");
        Assert.Contains("Check your connection", play.Read("Content/Message"));
    });

    [Fact]
    public void Login_succeeds_after_a_failure_in_any_step() => FreshProgram.Run(LogInWithFaults);

    [Fact]
    public void Every_login_refusal_is_explained_and_can_be_left() => FreshProgram.Run(ShowRefusals);

    [Fact]
    public void New_player_tries_other_game_worlds_if_one_is_unavailable() => FreshProgram.Run(TryOtherWorlds);

    /// <summary>A new player is offered only one game world. A late answer to the first attempt must not use it up.</summary>
    [Fact]
    public void Login_can_be_restarted_at_any_moment() => FreshProgram.Run(() =>
    {
        using var run = new LoginRun(data);
        for (var frames = 0; frames < 16; frames++)
        {
            run.Until(() => Manager() != null).Play.Step(frames * Play.FrameTime);
            if (Manager() is { OSLoginInProgress: true } or { ExplicitLoginType: not SocialNetworkType.GUEST })
                Manager()!.BeginLogin();
            Assert.Empty(run.ToTheMenu().Told);
            LogInOnAnotherDevice(run);
        }
    });

    /// <summary>The answer to the cancelled login may already have been received, and must be ignored.</summary>
    [Fact]
    public void Logout_cancels_a_login_at_any_moment() => FreshProgram.Run(() =>
    {
        using var run = new LoginRun(data).ToTheMenu();
        for (var frames = 0; frames < 8; frames++)
        {
            NavigationZL.Instance.Logout(false, false);
            run.OutOfTheMenu().Until(() => Manager() is { GWLoginInProgress: true }).Play.Step(frames * Play.FrameTime);
            NavigationZL.Instance.Logout(false, false);
            run.OutOfTheMenu().ToTheMenu();
            Assert.True(LoginModel.Instance.IsLoggedIn);
            Assert.Empty(run.Told);
        }
    });

    [Fact]
    public void Logout_on_the_way_from_a_battle_to_the_menu_leads_to_the_login() => FreshProgram.Run(() =>
    {
        using var run = new LoginRun(data).ToTheMenu();
        run.Play.Framed += () => Assert.True(Play.Scene != "MainMenu" || LoginModel.Instance.IsLoggedIn);
        for (var frames = 0; frames < 8; frames++)
        {
            NavigationZL.Instance.LoadScene(ScenesZL.BattleToMain, null, sync: true);
            run.OutOfTheMenu().Until(() => SceneBehaviourProxy.FindObjectsOfType<Screenshot>().Count > 0);
            run.Play.Step(frames * Play.FrameTime);
            NavigationZL.Instance.Logout(false, false);
            run.OutOfTheMenu().ToTheMenu();
        }
    });

    [Fact]
    public void Player_who_keeps_the_session_on_another_device_is_asked_only_once() => FreshProgram.Run(() =>
    {
        using var run = new LoginRun(data) { Answer = "Cancel" };
        var hasLeft = false;
        Platform.Services.LeaveProgram = () => hasLeft = true;
        for (var i = 0; i < 5; i++)
        {
            run.FaultInjector.Plan(everyStep[4], new Fault(FaultKind.Refuse)
            {
                Answer = new GWLoginResponse { status = GWLoginStatus.PREVIOUS_SESSION_ACTIVE },
            });
        }
        run.Until(() => run.Told.Count > 0);
        run.Answer = "Confirm";
        run.Until(() => hasLeft);
        Assert.Equal(
            [
                NLocalization.Get(InterruptHandlingNode.AlreadyLoggedInMessageKey),
                NLocalization.Get(InterruptHandlingNode.PlayingElsewhereKey),
            ],
            run.Told);
    });

    [Fact]
    public void Player_who_logs_in_elsewhere_is_told_so() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var other = new TestClient(play.Server.WorldPort);
        other.Login(TestClient.Guest(GuestManager.GetGuestId(), GuestManager.GetGuestValidationData()), force: true);
        play.Wait("You go on playing in another window*").Tap("OK").Wait("This account is playing in another window*").Tap("Yes");
        play.Wait("MainMenu");
    });

    [Theory]
    [InlineData(true, InterruptHandlingNode.ErrorConnectingMessageKey)]
    [InlineData(false, InterruptHandlingNode.NoIntermetMessageKey)]
    public void Missing_network_is_blamed_only_if_the_server_needs_it(bool isInside, string message) => FreshProgram.Run(() =>
    {
        using var run = new LoginRun(data);
        ServerAddresses.IsServerInside = isInside;
        Platform.Services.Network = new NoNetwork();
        run.FaultInjector.Plan(everyStep[4], new Fault(FaultKind.Cut));
        run.ToTheMenu();
        Assert.Equal([NLocalization.Get(message)], run.Told);
    });

    [Theory]
    [InlineData(30, 29, 0)]
    [InlineData(30, 30, 99)]
    public void Outdated_program_offers_an_update(int latest, int minimal, int mechanics) =>
        FreshProgram.Run(() => OfferNewerVersion($$"""
            {
              "Versions": { "Latest": {{latest}}, "Minimal": {{minimal}}, "GameMechanicsVersion": {{mechanics}} },
              "Locations": { "UpdateAddress": "https://example.org" }
            }
            """));

    private static LoginManager? Manager() => Platform.SceneObject.FindComponent<AbstractLoginController>()?.LoginManager;

    private long LogIn()
    {
        using var run = new LoginRun(data).ToTheMenu();
        Assert.Empty(run.Told);
        // The login's secret is never stored or logged unencrypted.
        var proof = Storage.Instance.GetStringForKey(LoginConstants.LastValidationDataKey);
        Assert.True(proof.Length > 20);
        Assert.DoesNotContain(run.Play.TakeLog(), line => line.Contains(proof) || line.Contains(GuestManager.GetGuestId()));
        foreach (var file in Directory.GetFiles(data, "*", SearchOption.AllDirectories))
            Assert.DoesNotContain(proof, File.ReadAllText(file));
        return LoginModel.Instance.UserId;
    }

    private void LogInWithFaults()
    {
        using var run = new LoginRun(data);
        run.Play.Expect("[DynamicSettingsManager]");
        run.Play.Expect("Dynamic settings not fetched");
        long last = 0;
        foreach (var kind in Enum.GetValues<FaultKind>())
        {
            PlanFaults(run, kind);
            run.ToTheMenu();
            var player = LoginModel.Instance.UserId;
            Assert.True(player > last, $"{kind}: {player} is not new.");
            last = player;

            PlanFaults(run, kind);
            NavigationZL.Instance.Logout(false, false);
            run.OutOfTheMenu().ToTheMenu();
            Assert.Equal(player, LoginModel.Instance.UserId);

            run.Told.Clear();
            SessionZl.GameworldServer.Disconnect();
            run.OutOfTheMenu().ToTheMenu();
            Assert.Equal([NLocalization.Get(SessionEndedPopup.DisconnectedFromServerMessageKey)], run.Told);
            Assert.Equal(player, LoginModel.Instance.UserId);

            LogInOnAnotherDevice(run);
        }
    }

    private static void LogInOnAnotherDevice(LoginRun run)
    {
        AppSettings.Instance.UseDummyDeviceId = true;
        AppSettings.Instance.DummyDeviceId = LoginModel.Instance.UserId;
        NavigationZL.Instance.Logout(true, true);
        run.OutOfTheMenu();
    }

    private static void PlanFaults(LoginRun run, FaultKind kind)
    {
        run.FaultInjector.Clear();
        foreach (var step in everyStep)
            run.FaultInjector.Plan(step, new Fault(kind));
    }

    private void ShowRefusals()
    {
        using var run = new LoginRun(data);
        run.Play.Expect("The game's login response cannot be read.");
        foreach (var status in new[]
        {
            OSLoginStatus.GAMEWORLD_OFFLINE, OSLoginStatus.GAMEWORLD_MAINTENANCE, OSLoginStatus.GAMEWORLD_UNKNOWN,
        })
        {
            run.FaultInjector.Plan(
                everyStep[2], new Fault(FaultKind.Refuse) { Answer = new OSLoginResponse { status = status } });
        }

        GWLoginResponse[] refusals =
        [
            new() { status = GWLoginStatus.REGISTRATIONS_CLOSED }, new() { status = GWLoginStatus.LOGIN_FAILED },
            AcceptingResponse(null), AcceptingResponse([255]),
            AcceptingResponse(new Serializer()
                .Serialize(new WizardLoginResponse { status = WizardLoginResponse.LoginStatus.RegistrationsClosed })),
            new() { status = GWLoginStatus.PREVIOUS_SESSION_ACTIVE },
        ];
        foreach (var refusal in refusals)
            run.FaultInjector.Plan(everyStep[4], new Fault(FaultKind.Refuse) { Answer = refusal });
        run.ToTheMenu();
        string[] expected =
        [
            InterruptHandlingNode.GameworldOfflineMessageKey, InterruptHandlingNode.GameworldDailyMessageKey,
            InterruptHandlingNode.GameworldOfflineMessageKey, InterruptHandlingNode.RegistrationClosedMessageKey,
            InterruptHandlingNode.ErrorConnectingMessageKey, InterruptHandlingNode.ErrorConnectingMessageKey,
            InterruptHandlingNode.ErrorConnectingMessageKey, InterruptHandlingNode.RegistrationClosedMessageKey,
            InterruptHandlingNode.AlreadyLoggedInMessageKey,
        ];
        Assert.Equal(expected.Select(key => NLocalization.Get(key)), run.Told);

        // After an hour of sleep, the player is logged in again without a message.
        run.Told.Clear();
        run.Play.Host.Step(3600);
        run.OutOfTheMenu().ToTheMenu();
        Assert.Empty(run.Told);

        // Banned players get a message, and can only quit.
        run.FaultInjector.Plan(
            everyStep[4], new Fault(FaultKind.Refuse) { Answer = new GWLoginResponse { status = GWLoginStatus.USER_BANNED } });
        NavigationZL.Instance.Logout(false, false);
        run.OutOfTheMenu().Until(() => run.Told.Count > 0);
        Assert.Equal([NLocalization.Get(InterruptHandlingNode.UserBannedMessageKey)], run.Told);
    }

    /// <summary>The answer of a game world that accepts the player, with the given data about the game.</summary>
    private static GWLoginResponse AcceptingResponse(byte[]? game)
    {
        var answer = new GWLoginResponse { status = GWLoginStatus.LOGIN_SUCCESS, loginId = 1, customPayload = game };
        answer.loginInfoList.Add(new SocialNetworkLoginInfo { snType = SocialNetworkType.VORHALE_LOGIN_ID, snId = "1" });
        return answer;
    }

    private void TryOtherWorlds()
    {
        using var run = new LoginRun(data);
        var offer = new OSLoginResponse { status = OSLoginStatus.REGISTER };
        // The first world's port accepts no connections, and the second world is full.
        foreach (var port in new[] { 1, run.Play.Server.WorldPort, run.Play.Server.WorldPort })
        {
            offer.availableGameworlds.Add(
                new GameworldInfo { id = offer.availableGameworlds.Count, address = "127.0.0.1", port = port });
        }

        run.FaultInjector.Plan(everyStep[2], new Fault(FaultKind.Refuse) { Answer = offer });
        run.FaultInjector.Plan(
            everyStep[4],
            new Fault(FaultKind.Refuse) { Answer = new GWLoginResponse { status = GWLoginStatus.REGISTRATIONS_CLOSED } });
        run.ToTheMenu();
        Assert.Empty(run.Told);
    }

    private void OfferNewerVersion(string settings)
    {
        using var run = new LoginRun(data, settings);
        run.Until(() => run.Told.Count > 0);
        if (VersionSettings.Instance.Minimal > VersionSettings.Instance.ApplicationVersion)
        {
            // The player cannot continue without an update, so the message appears again.
            run.Until(() => run.Told.Count > 1);
            Assert.All(
                run.Told, message => Assert.Equal(NLocalization.Get(InterruptHandlingNode.VersionUpdateRequiredKey), message));
            return;
        }
        run.Answer = "Cancel";
        run.ToTheMenu();
        Assert.All(
            run.Told, message => Assert.Equal(NLocalization.Get(InterruptHandlingNode.VersionUpdateAvailableKey), message));
    }

    private sealed class NoNetwork : Platform.INetwork
    {
        public Platform.NetworkReachability Look() => Platform.NetworkReachability.NotReachable;
    }
}
