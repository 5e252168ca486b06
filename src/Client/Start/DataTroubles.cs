using System.IO;

namespace Gloamcraft.Client;

/// <summary>Tells the player, who has no terminal, what is wrong with the files of earlier runs.</summary>
public static class DataTroubles
{
    /// <summary>The title alone, from which nothing leads on.</summary>
    public const string RefusalScene = "Refusal";

    private const double SecondsOfRefusal = 10, SecondsBetweenTellings = 60;

    private static readonly Queue<Func<string>> Untold = new();
    private static AlertPopup? shown;
    private static double refusedAt = double.NegativeInfinity, toldAt = double.NegativeInfinity;

    /// <summary>Why things fail at present: the disk takes nothing. Null when it does.</summary>
    public static string? Unsaved =>
        Clock.RealTime - refusedAt < SecondsOfRefusal ? NLocalization.Get("DataTroubles_Unsaved") : null;

    public static string UnsavedTitle => NLocalization.Get("DataTroubles_UnsavedTitle");

    /// <summary>Before anything is read from the cache.</summary>
    public static void Gather()
    {
        Untold.Clear();
        Preferences.NotSaved -= TellUnsaved;
        Preferences.NotSaved += TellUnsaved;
        if (Preferences.SetAside is { } file)
            Untold.Enqueue(() => NLocalization.Get("DataTroubles_Preferences", [Path.GetFileName(file)]));
        if (NCache.DropDamagedFiles())
            Untold.Enqueue(static () => NLocalization.Get("DataTroubles_Cache"));
    }

    /// <summary>Shows one after the other of what has been mended; true when the player has seen all.</summary>
    public static bool Tell()
    {
        if (!shown.Alive() && Untold.TryDequeue(out var message))
            shown = Show(NLocalization.Get("DataTroubles_Title"), message(), AlertPopupInfo.OkPopup.ConfirmButtonString, null);
        return !shown.Alive();
    }

    /// <summary>
    /// The disk has not taken what the player did, and so it is lost. Comes from any thread. A login that fails for it says
    /// so itself, and a battle is not disturbed.
    /// </summary>
    public static void TellUnsaved() => MainThreadInvoker.Invoke(static () =>
    {
        refusedAt = Clock.RealTime;
        if (refusedAt - toldAt < SecondsBetweenTellings || !LoginModel.Instance.IsLoggedIn || BattleModel.Instance.IsActiveBattle)
            return;
        toldAt = refusedAt;
        Show(UnsavedTitle, Unsaved!, AlertPopupInfo.OkPopup.ConfirmButtonString, null);
    });

    /// <summary>What cannot be mended. The answer ends the program.</summary>
    /// <param name="wasPlaying">It has interrupted a player, and not a start.</param>
    public static void Refuse(string reason, bool wasPlaying) => Show(
        NLocalization.Get(wasPlaying ? "DataTroubles_StoppedTitle" : "DataTroubles_RefusalTitle"), reason,
        NLocalization.Get("confirm_exit_confirm_button"), static _ => Host.Quit());

    private static AlertPopup? Show(string title, string message, string? button, Action<PopupButtonType>? onAnswer) =>
        AlertPopup.Show(
            (AlertPopupInfo.OkPopup with { Title = title, Message = message, ConfirmButtonString = button }).NamingLog(),
            onAnswer);
}
