using System.Globalization;
using System.IO;
using System.Text.RegularExpressions;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// Writes the log files in the data folder, which contain the last runs and have a limited size. Players can send them to
/// developers, so keys, logins and the path of the home folder are removed.
/// </summary>
public static partial class LogFile
{
    private const int OlderFiles = 4;
    private const long MostBytes = 1 << 20;

    private static readonly Lock Writing = new();
    private static readonly string Home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    /// <summary>The home folder as players can enter it in their file manager.</summary>
    private static readonly string HomeAlias = OperatingSystem.IsWindows() ? "%USERPROFILE%" : "~";

    private static string folder = "";
    private static StreamWriter? writer;
    private static string lastLine = "";
    private static int repetitions;

    /// <summary>The path of the current log file as it is shown to the player, or null when there is none.</summary>
    public static string? ShownPath => writer == null ? null : Clean(PathOf(0));

    /// <summary>Starts logging. It ends with the process or when <see cref="End"/> is called.</summary>
    public static void Begin(string dataFolder)
    {
        End();
        folder = dataFolder;
        Attempt(Open);
        Host.Log += Write;
        AppDomain.CurrentDomain.UnhandledException += LogUnhandledException;
        Write(LogKind.Info, $"{DateTime.Now:D}, {SystemInformation.OperatingSystem}, {SystemInformation.ProcessorType}", null);
    }

    public static void End()
    {
        Host.Log = Host.Log - Write ?? Host.Log;
        AppDomain.CurrentDomain.UnhandledException -= LogUnhandledException;
        lock (Writing)
            Attempt(Close);
    }

    /// <summary>Removes credentials and the path of the home folder.</summary>
    internal static string Clean(string text)
    {
        text = Secret.Replace(text, static secret => secret.Value[..4] + "...");
        return Home.Length > 1 ? text.Replace(Home, HomeAlias) : text;
    }

    /// <summary>Adds a line to this file only. All other log lines are added automatically.</summary>
    public static void Write(LogKind kind, string message, Exception? error)
    {
        var line = Clean($"{kind}: {message}{(error == null ? "" : $"\n{error}")}");
        lock (Writing)
        {
            // The same error may occur in every frame, so repetitions are only counted.
            if (line == lastLine)
            {
                repetitions++;
                return;
            }
            if (repetitions > 0)
                Add(repetitions == 1 ? "(repeated once)" : $"(repeated {repetitions} times)");
            lastLine = line;
            repetitions = 0;
            Add(line);
        }
    }

    private static void LogUnhandledException(object sender, UnhandledExceptionEventArgs happened) =>
        Write(LogKind.Error, "The program ends by a fault.", happened.ExceptionObject as Exception);

    private static void Add(string line) => Attempt(() =>
    {
        if (writer is { BaseStream.Length: > MostBytes })
            Open();
        writer?.WriteLine($"{DateTime.Now.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture)} {line}");
    });

    private static string PathOf(int age) => Path.Combine(folder, age == 0 ? "log.txt" : $"log.{age}.txt");

    private static void Open()
    {
        Close();
        PrivateFile.CreateFolder(folder);
        for (var age = OlderFiles; age > 0; age--)
        {
            if (File.Exists(PathOf(age - 1)))
                BusyFile.Retry(() => File.Move(PathOf(age - 1), PathOf(age), overwrite: true));
        }
        writer = new StreamWriter(PrivateFile.Create(PathOf(0))) { AutoFlush = true };
    }

    private static void Close()
    {
        var former = writer;
        writer = null;
        lastLine = "";
        repetitions = 0;
        former?.Dispose();
    }

    /// <summary>Ignores file errors, because the program must continue when the disk is full.</summary>
    private static void Attempt(Action action)
    {
        try
        {
            action();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            writer = null;
        }
    }

    /// <summary>Matches keys, credentials and device ids, which are long hexadecimal numbers or GUIDs.</summary>
    [GeneratedRegex("[0-9a-fA-F]{16,}|[0-9a-fA-F]{8}(-[0-9a-fA-F]{4}){3}-[0-9a-fA-F]{12}")]
    private static partial Regex Secret { get; }
}
