namespace Gloamcraft.Framework;

/// <summary>Fatal errors are kept with what else is known about the crash.</summary>
public static class FatalErrorCrashReporter
{
    private const string Name = "FatalErrorLogged";

    [ExecuteOnAppInitialization(102)]
    public static void SubscribeOnFatalError() => NLog.AddFatalErrorHandler(OnFatalError);

    private static void OnFatalError(string message, string stackTrace, string? tag, object? context)
    {
        try
        {
            Services.CrashReporter.Report(Name, message, stackTrace);
        }
        catch (Exception)
        {
            // A reporter that fails must not disturb the logger, and there is nobody left to tell.
        }
    }
}
