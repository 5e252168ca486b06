using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Base;

public enum EngineLogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>One finished line of the engine's log, with what it is about.</summary>
public readonly record struct EngineLogEntry(
    EngineLogLevel Level, string Text, Exception? Exception = null, object? Context = null)
{
    public bool IsError => Level >= EngineLogLevel.Error;
}

/// <summary>
/// The engine's log output, callable from any thread. The running host replaces <see cref="Output"/>; without one,
/// lines go to the error stream.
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

    private static void WriteToConsole(EngineLogEntry entry)
    {
        Console.Error.WriteLine(entry.Exception == null ? entry.Text : entry.Text + Environment.NewLine + entry.Exception);
    }
}
