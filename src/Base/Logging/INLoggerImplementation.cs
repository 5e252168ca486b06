/*
 * Defines the logger that NLog creates once and to which it forwards its static calls. Each
 * FatalError overload has a counterpart in NLog with the same parameter order, so a change to one
 * signature here must be repeated there.
 */
using System.Diagnostics;

namespace Gloamcraft.Base;

/// <summary>Handles fatal errors. The context is the engine object to which the error refers, or null.</summary>
public delegate void FatalErrorDelegate(string message, string stackTrace, string? tag, object? context);

public interface INLoggerImplementation
{
    NLoggerSettings Settings { get; }

    void AddFatalErrorHandler(FatalErrorDelegate handler);
    void RemoveFatalErrorHandler(FatalErrorDelegate handler);

    void Error(string? message, string? tag, object? context);

    /// <summary>
    /// The external frames are those of the code that queued the failed work, so null or an empty
    /// array fits work that wasn't queued.
    /// </summary>
    void FatalError(string? message, string? tag, object? context, StackFrame[]? externalStackTrace);
    void FatalError(string? message, object? context, StackFrame[]? externalStackTrace);
    void FatalError(string? message, Exception? exception, string? tag, object? context, StackFrame[]? externalStackTrace);
    void FatalError(string? message, Exception? exception, object? context, StackFrame[]? externalStackTrace);
    void FatalError(Exception? exception, string? tag, object? context, StackFrame[]? externalStackTrace);
    void FatalError(Exception? exception, object? context, StackFrame[]? externalStackTrace);
}
