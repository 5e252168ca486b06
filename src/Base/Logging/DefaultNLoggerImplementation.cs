using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Runtime.CompilerServices;
using System.Text;

namespace Gloamcraft.Base;

/// <summary>Writes to the engine's log and calls the registered handlers for fatal errors.</summary>
public class DefaultNLoggerImplementation : INLoggerImplementation
{
    private readonly List<FatalErrorDelegate> fatalErrorHandlers = [];
    private bool fatalErrorHandlersExecuting;

    public DefaultNLoggerImplementation()
    {
        SettingsOverrideFilePath = Path.Combine(EngineAccess.Application.PersistentDataPath, "logger.override");
        LoadSettings();
        if (Settings!.LogDateAtAppStart)
            Info("Current date is " + DateTime.Now.ToString("D", CultureInfo.CurrentCulture), null, null);
    }

    public NLoggerSettings Settings { get; private set; }

    public string SettingsOverrideFilePath { get; }

    public void LoadSettings() => LoadSettings(ReadOverride() ?? EngineAccess.LoadText("logger"));

    public void LoadSettings(string? settingsJson)
    {
        if (!string.IsNullOrWhiteSpace(settingsJson))
        {
            try
            {
                Settings = NLoggerSettings.Parse(settingsJson) ?? Settings;
            }
            catch (Exception e)
            {
                EngineLog.Error(
                    "Error parsing NLoggerSettings from string (which is at the end of this message) " + e
                    + Environment.NewLine + "----------- JSON string follows -----------" + settingsJson);
            }
        }
        Settings ??= new NLoggerSettings();
    }

    public void AddFatalErrorHandler(FatalErrorDelegate handler)
    {
        if (!fatalErrorHandlers.Contains(handler))
            fatalErrorHandlers.Add(handler);
    }

    public void RemoveFatalErrorHandler(FatalErrorDelegate handler) => fatalErrorHandlers.Remove(handler);

    public void Info(string? message, string? tag, object? context)
    {
        if (tag == null || Settings.CanLogInfo(tag))
            EngineLog.Info(FormatMessage(message, false, true, tag, null, null), context);
    }

    public void Error(string? message, string? tag, object? context)
    {
        if (tag == null || Settings.CanLogError(tag))
            EngineLog.Error(FormatMessage(message, false, true, tag, null, null), context);
    }

    public void Error(string? message, Exception exception, string? tag, object? context)
    {
        if (tag == null || Settings.CanLogError(tag))
            EngineLog.Exception(FormatMessage(message, false, true, tag, exception, null), exception, context);
    }

    public void Error(string? message, Exception exception, object? context) => Error(message, exception, null, context);

    public void FatalError(string? message, string? tag, object? context, StackFrame[]? externalStackTrace) =>
        Report(message, null, tag, context, externalStackTrace);

    public void FatalError(string? message, object? context, StackFrame[]? externalStackTrace) =>
        Report(message, null, null, context, externalStackTrace);

    public void FatalError(
        string? message, Exception? exception, string? tag, object? context, StackFrame[]? externalStackTrace) =>
        Report(message, exception, tag, context, externalStackTrace);

    public void FatalError(string? message, Exception? exception, object? context, StackFrame[]? externalStackTrace) =>
        Report(message, exception, null, context, externalStackTrace);

    public void FatalError(Exception? exception, string? tag, object? context, StackFrame[]? externalStackTrace) =>
        Report(null, exception, tag, context, externalStackTrace);

    public void FatalError(Exception? exception, object? context, StackFrame[]? externalStackTrace) =>
        Report(null, exception, null, context, externalStackTrace);

    private static string FormatMessage(
        string? message, bool addExceptionType, bool addTime, string? tag, Exception? exception, StackFrame[]? externalStackTrace)
    {
        var text = new StringBuilder();
        if (exception != null && addExceptionType)
            text.Append(exception.GetType().Name).Append(": ");
        if (addTime)
            text.Append(DateTime.Now.ToString("HH:mm:ss.fff ", CultureInfo.InvariantCulture));
        if (!string.IsNullOrWhiteSpace(tag))
            text.Append('[').Append(tag).Append("] ");
        AppendMessage(text, message, exception == null ? null : GetRawExceptionMessage(exception));
        if (externalStackTrace is { Length: > 0 })
        {
            text.Append(Environment.NewLine).Append("------- External Stack Trace Start ------").Append(Environment.NewLine);
            text.Append(StackTraceUtil.StackTraceToString(externalStackTrace)).Append(Environment.NewLine);
            text.Append("------- External Stack Trace End --------");
        }
        return text.ToString();
    }

    private static void AppendMessage(StringBuilder text, string? message, string? raw)
    {
        var hasRaw = !string.IsNullOrWhiteSpace(raw);
        if (string.IsNullOrWhiteSpace(message))
            text.Append(hasRaw ? raw : "(Log message isn't specified.)");
        else if (hasRaw)
            text.Append(message).Append(": ").Append(raw);
        else
            text.Append(message);
    }

    /// <summary>Reads the private field, because the Message property returns a default text when there is no message.</summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_message")]
    private static extern ref string? StoredMessage(Exception exception);

    private static string? GetRawExceptionMessage(Exception exception) => StoredMessage(exception);

    private string? ReadOverride()
    {
        if (!File.Exists(SettingsOverrideFilePath))
            return null;
        EngineLog.Info("Loading overridden NLogger settings file.");
        try
        {
            return File.ReadAllText(SettingsOverrideFilePath);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception("Cannot read " + SettingsOverrideFilePath, e);
            return null;
        }
    }

    private void Report(string? message, Exception? exception, string? tag, object? context, StackFrame[]? externalStackTrace)
    {
        var line = FormatMessage(message, false, true, tag, exception, externalStackTrace);
        if (exception == null)
            EngineLog.Error(line, context);
        else
            EngineLog.Exception(line, exception, context);
        CallFatalErrorHandlers(message, exception, tag, context, externalStackTrace);
    }

    private void CallFatalErrorHandlers(
        string? message, Exception? exception, string? tag, object? context, StackFrame[]? externalStackTrace)
    {
        if (fatalErrorHandlers.Count == 0 || fatalErrorHandlersExecuting)
            return;
        fatalErrorHandlersExecuting = true;
        try
        {
            var text = FormatMessage(message, true, false, tag, exception, null);
            var trace = StackTraceUtil.StackTraceToString(StackTraceUtil.CreateFullStackTrace(exception, externalStackTrace));
            // A for loop is used so that handlers that are added meanwhile are called too.
            for (var i = 0; i < fatalErrorHandlers.Count; i++)
                CallHandler(fatalErrorHandlers[i], text, trace, tag, context);
        }
        finally
        {
            fatalErrorHandlersExecuting = false;
        }
    }

    private void CallHandler(FatalErrorDelegate handler, string text, string trace, string? tag, object? context)
    {
        try
        {
            handler(text, trace, tag, context);
        }
        catch (Exception e)
        {
            Error("Exception caught while executing a FatalError handler with message \"" + text + "\"", e, null, context);
        }
    }
}
