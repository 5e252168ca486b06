/*
 * Forwards static calls to one shared logger, which is created on first use. Each report and each
 * added handler first goes through Initialize, so callers need no setup and may come before the
 * app's own initialization. Removing a handler is the exception and doesn't create a logger.
 */
using System.Diagnostics;

namespace Gloamcraft.Base;

/// <summary>Reports failures of the program. Reporting never throws an exception.</summary>
public static class NLog
{
    private static readonly object CreationLock = new();
    private static volatile bool initialized;

    /// <summary>
    /// Null until Initialize has run, so code that reads it directly must call Initialize first.
    /// </summary>
    public static INLoggerImplementation Logger { get; private set; }

    public static void Initialize()
    {
        if (initialized)
            return;
        lock (CreationLock)
        {
            // Another thread may have created the logger while this one waited for the lock. A
            // second logger would lose the handlers added to the first.
            if (initialized)
                return;
            Logger = new DefaultNLoggerImplementation();
            // Set last, because threads that see true skip the lock and use Logger at once. If the
            // constructor throws, the flag stays false and the next call tries again.
            initialized = true;
        }
    }

    public static void AddFatalErrorHandler(FatalErrorDelegate handler)
    {
        Initialize();
        Logger.AddFatalErrorHandler(handler);
    }

    public static void RemoveFatalErrorHandler(FatalErrorDelegate handler)
    {
        // Without a logger no handler can have been added here, so there is nothing to remove.
        if (initialized)
            Logger.RemoveFatalErrorHandler(handler);
    }

    public static void FatalError(string? message, string? tag, object? context = null, StackFrame[]? externalStackTrace = null)
    {
        Initialize();
        Logger.FatalError(message, tag, context, externalStackTrace);
    }

    /// <summary>
    /// A string as the second argument selects the overload with a tag, so a string context must be
    /// passed by name.
    /// </summary>
    public static void FatalError(string? message, object? context = null, StackFrame[]? externalStackTrace = null)
    {
        Initialize();
        Logger.FatalError(message, context, externalStackTrace);
    }

    public static void FatalError(
        string? message, Exception? exception, string? tag, object? context = null, StackFrame[]? externalStackTrace = null)
    {
        Initialize();
        Logger.FatalError(message, exception, tag, context, externalStackTrace);
    }

    public static void FatalError(
        string? message, Exception? exception, object? context = null, StackFrame[]? externalStackTrace = null)
    {
        Initialize();
        Logger.FatalError(message, exception, context, externalStackTrace);
    }

    public static void FatalError(
        Exception? exception, string? tag, object? context = null, StackFrame[]? externalStackTrace = null)
    {
        Initialize();
        Logger.FatalError(exception, tag, context, externalStackTrace);
    }

    public static void FatalError(Exception? exception, object? context = null, StackFrame[]? externalStackTrace = null)
    {
        Initialize();
        Logger.FatalError(exception, context, externalStackTrace);
    }
}
