using System.IO;
using System.Linq;
using System.Threading;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>The whole program from its first scene on, with its own server inside.</summary>
public sealed class LoginTests : IDisposable
{
    private readonly string data = Directory.CreateTempSubdirectory("login-").FullName;
    private readonly Mishaps mishaps = new();
    private readonly List<string> log = [];

    public void Dispose() => Directory.Delete(data, true);

    private static string? CurrentScene => NavigationZL.Instance.CurrentScene?.SceneName;

    /// <summary>Plays until the main menu is there, and says OK to everything on the way. Returns the titles of what was said.</summary>
    private List<string> Play(Action? inTheMenu = null)
    {
        var told = new List<string>();
        var before = Host.Log;
        // The test's host hears only errors; secrets might be in any line.
        using var server = LocalServer.StartForThisGame(data, mishaps);
        using var host = TestHost.Start(start: ClientProgram.Start, dataFolder: data);
        var heard = Host.Log;
        Host.Log = (kind, message, error) =>
        {
            lock (log)
                log.Add($"{message} {error}");
            heard(kind, message, error);
        };
        host.Load("Root");
        long deadline = Environment.TickCount64 + 60_000;
        while (CurrentScene != "MainMenu")
        {
            Assert.True(Environment.TickCount64 < deadline, $"Still at '{CurrentScene}' after: {string.Join(", ", told)}");
            host.Step(0.05);
            Thread.Sleep(1);
            if (PopupManager.Instance.TopPopupAddon is not { PopupIsShown: true } popup)
                continue;
            told.Add(popup.TitleLabel!.Label!.Text!);
            popup.PerformDefaultAction();
        }
        host.Step(0.05, 5);
        inTheMenu?.Invoke();
        Host.Log = heard;
        ServerAddresses.SettingsUrl = "";
        return told;
    }

    [Fact]
    public void ANewPlayerComesBackAsTheSamePlayer()
    {
        long player = 0;
        Assert.Empty(Play(() => player = LoginModel.Instance.UserId));
        Assert.NotEqual(0, player);
        Assert.Empty(Play(() => Assert.Equal(player, LoginModel.Instance.UserId)));

        // What proves who the player is lies nowhere in the clear.
        string proof = "";
        Assert.Empty(Play(() => proof = Storage.Instance.GetStringForKey(LoginConstants.LastValidationDataKey)));
        Assert.True(proof.Length > 20);
        Assert.DoesNotContain(log, line => line.Contains(proof));
        foreach (string file in Directory.GetFiles(data, "*", SearchOption.AllDirectories))
            Assert.DoesNotContain(proof, File.ReadAllText(file));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(data, "protection.key")));
    }
}
