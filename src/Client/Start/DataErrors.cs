using System.IO;

namespace Gloamcraft.Client;

/// <summary>Informs the player about damaged or unwritable data files, because there is no terminal to show errors.</summary>
public static class DataErrors
{
    /// <summary>A scene that contains only the title screen and does not continue to the login.</summary>
    public const string RefusalScene = "Refusal";

    private const string UnsavedKey = "DataTroubles_Unsaved";
    private const double SecondsUntilRecovered = 10, SecondsBetweenReports = 60;

    private static readonly Queue<Func<string>> PendingMessages = new();
    private static AlertPopup? shown;
    private static double failedAt = double.NegativeInfinity, reportedAt = double.NegativeInfinity;

    /// <summary>The error message while the disk is not writable, or null if it is.</summary>
    public static string? Unsaved =>
        Clock.RealTime - failedAt < SecondsUntilRecovered ? NLocalization.Get(UnsavedKey) : null;

    public static string UnsavedTitle => NLocalization.Get("DataTroubles_UnsavedTitle");

    /// <summary>Must be called before anything is read from the cache.</summary>
    public static void Collect()
    {
        PendingMessages.Clear();
        Preferences.NotSaved -= ReportUnsaved;
        Preferences.NotSaved += ReportUnsaved;
        if (Preferences.SetAside is { } file)
            PendingMessages.Enqueue(() => NLocalization.Get("DataTroubles_Preferences", [Path.GetFileName(file)]));
        if (NCache.DropDamagedFiles())
            PendingMessages.Enqueue(static () => NLocalization.Get("DataTroubles_Cache"));
    }

    /// <summary>
    /// Shows the messages about repaired files one after the other. Returns true when the player has seen all of them.
    /// </summary>
    public static bool ShowNext()
    {
        if (!shown.Alive() && PendingMessages.TryDequeue(out var message))
            shown = Show(NLocalization.Get("DataTroubles_Title"), message(), AlertPopupInfo.OkPopup.ConfirmButtonString, null);
        return !shown.Alive();
    }

    /// <summary>
    /// Informs the player that data could not be saved because the disk is full or not writable. Can be called on any thread.
    /// A login reports such errors itself. During a battle, the message waits until the main screen is open again.
    /// </summary>
    public static void ReportUnsaved() => MainThreadInvoker.Invoke(static () =>
    {
        failedAt = Clock.RealTime;
        if (failedAt - reportedAt < SecondsBetweenReports || !LoginModel.Instance.IsLoggedIn)
            return;

        reportedAt = failedAt;
        if (BattleModel.Instance.IsActiveBattle)
            ReportAfterBattle();
        else
            ShowUnsaved();
    });

    /// <summary>Shows an error that cannot be repaired. The program ends when the player has confirmed it.</summary>
    /// <param name="wasPlaying">True if the error occurred while playing and not at startup.</param>
    public static void Refuse(string reason, bool wasPlaying) => Show(
        NLocalization.Get(wasPlaying ? "DataTroubles_StoppedTitle" : "DataTroubles_RefusalTitle"), reason,
        NLocalization.Get("confirm_exit_confirm_button"), static _ => Host.Quit());

    /// <summary>If more errors follow during the battle, only the last one is reported.</summary>
    private static void ReportAfterBattle()
    {
        var time = reportedAt;
        PopupScheduler.Instance.ScheduleShowing(() =>
        {
            if (time == reportedAt)
                ShowUnsaved();
            else
                PopupScheduler.Instance.NextAction();
        });
    }

    private static void ShowUnsaved() => Show(
        UnsavedTitle, NLocalization.Get(UnsavedKey), AlertPopupInfo.OkPopup.ConfirmButtonString, null);

    private static AlertPopup? Show(string title, string message, string? button, Action<PopupButtonType>? onAnswer) =>
        AlertPopup.Show(
            (AlertPopupInfo.OkPopup with { Title = title, Message = message, ConfirmButtonString = button }).NamingLog(),
            onAnswer);
}
