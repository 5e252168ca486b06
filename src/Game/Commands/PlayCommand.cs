using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Game;

/// <summary>Opens the window and starts the game.</summary>
internal sealed class PlayCommand : Command
{
    public override string Name => "";
    public override string Usage =>
        "[--screen WxH] [--data FOLDER] [--server HOST:PORT] [--link URL] [--cheats] [--package FOLDER]";
    public override string Summary => "Starts the game.";

    public override string Details => """
          --screen WxH         Window size (1422x800)
          --data FOLDER        Data folder, with the login, settings, downloads and log.txt. Each folder has its own player.
          --server HOST:PORT   Server to connect to. Without it, the game starts its own server.
          --cheats             Enables the debug menu and its cheats. Only for the game's own server.
          --package FOLDER     Uses content that "game pack" has created, instead of the source files.
          --link URL           Deep link, as passed by the operating system
          --version            Prints the version.
        """;

    public override int Run(Arguments arguments)
    {
        var (width, height) = arguments.Size("screen", Screen.DefaultWidth, Screen.DefaultHeight);
        var data = Path.GetFullPath(arguments.Option("data") ?? DataFolder.Default);
        var server = arguments.Option("server");
        var link = arguments.Option("link") ?? "";
        var cheats = arguments.Flag("cheats");
        var package = arguments.Option("package");
        if (arguments.Left.FirstOrDefault(CommandLine.Knows) is { } command)
            throw new UsageException($"'{command}' comes before its options: game {command} --help");
        arguments.End();
        var packed = package == null ? null : new PackedFolder(package).OpenPackage();
        if (cheats && server != null)
            throw new UsageException("--cheats only works without --server. Start the server itself with --cheats.");
        if (server != null)
            ServerAddresses.SettingsUrl = LocalServer.SettingsUrl(server);
        var options = new HostOptions
        {
            Width = width,
            Height = height,
            DataFolder = data,
            Link = link,
            PackageFolder = packed?.Package ?? "",
        };
        try
        {
            using var claim = DataFolder.Claim(data);
            LogFile.Begin(data);
            Play(options, server != null ? null : () =>
                LocalServer.StartForThisGame(LocalServer.OptionsForThisGame(data, packed) with { AllowsCheats = cheats }));
            return 0;
        }
        catch (Exception error)
        {
            var wasPlaying = Clock.Frame > 1;
            LogFile.Write(LogKind.Error, "The game ends by a fault.", error);
            Refuse(error, wasPlaying, width, height);
            return 1;
        }
        finally
        {
            LogFile.End();
        }
    }

    private static void Play(HostOptions options, Func<GameServer>? startServer)
    {
        NativeHeap.Limit();
        // The server starts while the window is being opened.
        var ownServer = Task.Run(() => startServer?.Invoke());
        try
        {
            Host.Run(options, () =>
            {
                var server = ownServer.GetAwaiter().GetResult();
                ClientProgram.Start();
                // This would delay the first picture, so it runs after it.
                if (server != null)
                    MainThreadInvoker.InvokeAfterFrames(1, () => Task.Run(server.WarmUp));
                EngineLog.Info($"Gloamcraft {ClientProgram.Version}, drawn by {Graphics.DeviceName}");
            });
        }
        finally
        {
            ownServer.ContinueWith(static started => started.IsCompletedSuccessfully ? started.Result : null).Result?.Dispose();
        }
    }

    /// <summary>
    /// Also shows the error in a window, for players who did not start the game from a terminal. This is the game's own error
    /// screen if it can run without a data folder, or else a simple one.
    /// </summary>
    private static void Refuse(Exception error, bool wasPlaying, int width, int height)
    {
        EngineLog.WriteToConsole("game: " + error.Message);
        try
        {
            if (error is not NoWindowException && Scenes.Exists(DataErrors.RefusalScene))
            {
                ShowRefusal(error.Message, wasPlaying, width, height);
                return;
            }
        }
        catch (Exception alsoWrong)
        {
            EngineLog.WriteToConsole("game: " + alsoWrong.Message);
            LogFile.Write(LogKind.Error, "The game's own window cannot tell it.", alsoWrong);
        }
        var log = LogFile.ShownPath is { } path ? $"\n\nThe log tells more: {path}" : "";
        MessageWindow.Show("Gloamcraft cannot start", error.Message + log);
    }

    private static void ShowRefusal(string reason, bool wasPlaying, int width, int height) =>
        Host.Run(new HostOptions { Width = width, Height = height, FirstScene = DataErrors.RefusalScene }, () =>
        {
            ClientProgram.Start();
            MainThreadInvoker.InvokeOnNextUpdate(() => DataErrors.Refuse(reason, wasPlaying));
        });
}
