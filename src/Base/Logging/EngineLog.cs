using System.Diagnostics.CodeAnalysis;
using System.IO;

namespace Gloamcraft.Base;

public enum EngineLogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>A line of the engine's log and the object to which it refers.</summary>
public readonly record struct EngineLogEntry(
    EngineLogLevel Level, string Text, Exception? Exception = null, object? Context = null)
{
    public bool IsError => Level >= EngineLogLevel.Error;
}

/// <summary>
/// Writes to the engine's log. It may be called on any thread. The host replaces <see cref="Output"/>; without a host, lines are
/// written to the error stream.
/// </summary>
public static class EngineLog
{
    private static volatile Action<EngineLogEntry> output = WriteToConsole;

    [AllowNull]
    public static Action<EngineLogEntry> Output
    {
        get => output;
        set => output = value ?? WriteToConsole;
    }

    public static void Info(string text, object? context = null) => Write(new(EngineLogLevel.Info, text, null, context));

    public static void Warning(string text, object? context = null) => Write(new(EngineLogLevel.Warning, text, null, context));

    public static void Error(string text, object? context = null) => Write(new(EngineLogLevel.Error, text, null, context));

    public static void Exception(string text, Exception exception, object? context = null) =>
        Write(new(EngineLogLevel.Exception, text, exception, context));

    public static void Write(EngineLogEntry entry)
    {
        if (LogCapture.Current is { } capture)
            capture.Add(entry);
        else
            output(entry);
    }

    /// <summary>Ignores errors, because the terminal may be closed or the disk full.</summary>
    public static void WriteToConsole(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (IOException)
        {
            // Other log outputs still get the line.
        }
    }

    private static void WriteToConsole(EngineLogEntry entry) =>
        WriteToConsole(entry.Exception == null ? entry.Text : entry.Text + Environment.NewLine + entry.Exception);
}
