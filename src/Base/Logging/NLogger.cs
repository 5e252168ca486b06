using System.Diagnostics;

namespace Gloamcraft.Base;

/// <summary>Reports failures under a tag. A class keeps its logger in a static field.</summary>
public class NLogger(string tag)
{
    public string Tag { get; } = tag;

    public void FatalError(string? message, object? context = null, StackFrame[]? externalStackTrace = null) =>
        NLog.FatalError(message, Tag, context, externalStackTrace);

    public void FatalError(
        string? message, Exception? exception, object? context = null, StackFrame[]? externalStackTrace = null) =>
        NLog.FatalError(message, exception, Tag, context, externalStackTrace);
}
