namespace Gloamcraft.Platform;

public enum LogKind
{
    Info,
    Warning,
    Error,
}

/// <summary>Receives the log lines of the engine and the program. It may be called on any thread.</summary>
public delegate void LogSink(LogKind kind, string message, Exception? error);
