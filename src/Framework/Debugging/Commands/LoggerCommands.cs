/*
 * Changes the logger's settings per tag and manages a JSON file that holds them as an override.
 * ChangeLogConfig only alters the settings in memory, and SaveConfigAsOverride must be called to
 * write them to the file.
 */
using System.IO;
using System.Text.Json;

namespace Gloamcraft.Framework;

public static class LoggerCommands
{
    private const string Prefix = "Logger";

    /// <summary>
    /// The serializer leaves out public fields unless IncludeFields is set.
    /// </summary>
    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true, IncludeFields = true };

    /// <summary>
    /// The cast throws if another kind of logger is in use, so the file commands need the default
    /// implementation.
    /// </summary>
    private static string OverrideFile => ((DefaultNLoggerImplementation)NLog.Logger).SettingsOverrideFilePath;

    [ExecutableCommand(Prefix)]
    public static void ChangeLogConfig(string tag, bool info, bool warning, bool error)
    {
        var settings = NLog.Logger.Settings;
        var known = Array.Find(settings.TagConfigurations, entry => entry.Tag == tag);
        // A known entry is changed in place. Only a new one has to be added, after its levels are
        // set.
        var changed = known ?? new LoggerTagConfiguration { Tag = tag };
        changed.Info = info;
        changed.Warning = warning;
        changed.Error = error;
        if (known == null)
            settings.AddTagConfig(changed);
    }

    [ExecutableCommand(Prefix)]
    public static void SaveConfigAsOverride() =>
        File.WriteAllText(OverrideFile, JsonSerializer.Serialize(NLog.Logger.Settings, Indented));

    [ExecutableCommand(Prefix)]
    public static string GetOverrideConfig() =>
        File.Exists(OverrideFile) ? File.ReadAllText(OverrideFile) : "Override file doesn't exist";

    /// <summary>
    /// File.Delete does nothing if the file itself doesn't exist, so no check is needed.
    /// </summary>
    [ExecutableCommand(Prefix)]
    public static void DeleteOverrideConfig() => File.Delete(OverrideFile);

    /// <summary>Logs three exceptions, of which the exception handler gets the first and the third.</summary>
    [ExecutableCommand(Prefix)]
    public static void LogException()
    {
        NLog.AddFatalErrorHandler(FatalErrorHandler);
        NLog.FatalError("FATAL ERROR");
        // While the handler is removed, the second error doesn't reach it.
        NLog.RemoveFatalErrorHandler(FatalErrorHandler);
        NLog.FatalError("FATAL ERROR 2");
        NLog.AddFatalErrorHandler(FatalErrorHandler);
        NLog.FatalError("FATAL ERROR 3");
    }

    private static void FatalErrorHandler(string message, string stackTrace, string? tag, object? context) =>
        EngineLog.Info("Fatal error found " + message);
}
