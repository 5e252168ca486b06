namespace Gloamcraft.Framework;

/// <summary>
/// Shows fatal errors in development builds. Only one popup is open at a time, because an error may repeat in every frame.
/// </summary>
public static class FatalErrorPopupOpener
{
    private const string Title = "Assertion failed!";

    private static int isShowing;

    [ExecuteOnAppInitialization(102)]
    public static void SubscribeOnFatalErrorIfNeeded()
    {
        if (!PlatformInfo.IsEditor && !PlatformInfo.IsProduction)
            NLog.AddFatalErrorHandler(OnFatalError);
    }

    /// <summary>May be called on any thread.</summary>
    internal static void OnFatalError(string message, string stackTrace, string? tag, object? context)
    {
        if (GuiSettings.Instance.DisableFatalErrorPopupOpener || System.Threading.Interlocked.Exchange(ref isShowing, 1) == 1)
            return;
        MainThreadInvoker.Invoke(() => Show(message + "\n" + stackTrace));
    }

    private static void Show(string text)
    {
        AlertPopup? popup = null;
        try
        {
            var info = AlertPopupInfo.OkPopup;
            info.Title = Title;
            info.Message = text;
            info.MessageAlignment = Pivot.Left;
            popup = AlertPopup.Show(info.NamingLog(), _ => isShowing = 0);
        }
        finally
        {
            if (popup == null)
            {
                isShowing = 0;
                EngineLog.Error("AlertPopup prefab not found - you need to set it in order to see assertion failures in-game!");
            }
        }
    }
}
