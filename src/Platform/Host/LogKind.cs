namespace Gloamcraft.Platform;

public enum LogKind
{
    Info,
    Warning,
    Error,
}

/// <summary>Receives every line of the engine and of the program's logger; called from any thread.</summary>
public delegate void LogSink(LogKind kind, string message, Exception? error);
