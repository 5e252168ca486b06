using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// Repeats a file operation that failed because another program had the file open. Virus scanners, backups and editors open files
/// for a moment, and Windows doesn't allow replacing them during this time.
/// </summary>
public static class BusyFile
{
    private const int MostAttempts = 20, PauseInMilliseconds = 25;
    private const int SharingViolation = unchecked((int)0x80070020), LockViolation = unchecked((int)0x80070021);

    /// <summary>The Linux error number for a file that another .NET program has opened exclusively.</summary>
    private const int WouldBlock = 11;

    public static void Retry(Action action) => Retry(() =>
    {
        action();
        return true;
    });

    /// <summary>Throws the last error if the operation still fails after half a second.</summary>
    public static T Retry<T>(Func<T> action)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                return action();
            }
            catch (Exception error) when (attempt < MostAttempts && IsBusy(error))
            {
                Thread.Sleep(PauseInMilliseconds);
            }
        }
    }

    /// <summary>Windows reports "access denied" if a program tries to replace an open file.</summary>
    private static bool IsBusy(Exception error) =>
        error.HResult is SharingViolation or LockViolation or WouldBlock
        || error is UnauthorizedAccessException && OperatingSystem.IsWindows();
}
