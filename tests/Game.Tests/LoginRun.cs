using System.Diagnostics;
using System.Threading;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>The whole program with its own server inside, from its first scene on.</summary>
internal sealed class LoginRun : IDisposable
{
    private readonly GameServer server;

    /// <param name="settings">The server's settings, unless they are those of the program.</param>
    public LoginRun(string data, string? settings = null)
    {
        ClientProgram.RegisterContent();
        server = settings == null
            ? LocalServer.StartForThisGame(LocalServer.OptionsForThisGame(data) with { Mishaps = Mishaps })
            : GameServer.Start(new ServerOptions
            {
                Mechanics = new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>),
                GeneralSettings = settings,
            });
        ServerAddresses.SettingsUrl = server.SettingsUrl;
        Host = TestHost.Start(start: ClientProgram.Start, dataFolder: data);
        var heard = Platform.Host.Log;
        // The host hears only errors; secrets might be in any line.
        Platform.Host.Log = (kind, message, error) =>
        {
            lock (Log)
                Log.Add($"{kind}: {message} {error}");
            heard(kind, message, error);
        };
    }

    public Mishaps Mishaps { get; } = new();

    public int WorldPort => server.WorldPort;

    public TestHost Host { get; }

    public List<string> Log { get; } = [];

    /// <summary>The messages that were shown on the way.</summary>
    public List<string> Told { get; } = [];

    /// <summary>What is pressed in popups in place of OK.</summary>
    public Action<AlertPopup> Answer { get; set; } = static popup => popup.PerformDefaultAction();

    private static string? CurrentScene => NavigationZL.Instance.CurrentScene?.SceneName;

    public LoginRun ToTheMenu()
    {
        Until(() => CurrentScene == "MainMenu");
        Host.Step(0.05, 5);
        return this;
    }

    public LoginRun OutOfTheMenu() => Until(() => CurrentScene != "MainMenu");

    /// <summary>Says OK to everything until it has happened.</summary>
    public LoginRun Until(Func<bool> hasHappened)
    {
        if (CurrentScene == null && Scenes.Current.Name != "Root")
            Host.Load("Root");
        var time = Stopwatch.StartNew();
        while (!hasHappened())
        {
            Assert.True(time.Elapsed.TotalSeconds < 30, $"Still at '{CurrentScene}' after: {string.Join(", ", Told)}");
            Step();
        }
        return this;
    }

    public void Dispose()
    {
        Host.Dispose();
        server.Dispose();
    }

    private void Step()
    {
        Host.Step(0.05);
        // The server answers in real time: a patience of ten seconds must not be over before it had one.
        Thread.Sleep(5);
        if (PopupManager.Instance.TopPopupAddon is not AlertPopup { PopupIsShown: true } popup)
            return;
        Told.Add(popup.MessageLabel.Label!.Text!);
        Answer(popup);
    }
}
