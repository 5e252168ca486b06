namespace Gloamcraft.Framework;

/// <summary>Adds what is known about the device and the run to the crash reports of fatal errors.</summary>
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
            // A failure in the crash reporter must not reach the logger, and it can't be reported anywhere else.
        }
    }
}
