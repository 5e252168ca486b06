using System.IO;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// Repeats what failed because another program had the file open. Virus scanners, backups and editors do that for a moment, and
/// Windows does not let anybody replace the file meanwhile.
/// </summary>
public static class BusyFile
{
    private const int MostAttempts = 20, PauseInMilliseconds = 25;
    private const int SharingViolation = unchecked((int)0x80070020), LockViolation = unchecked((int)0x80070021);

    /// <summary>The error number of Linux for a file that another .NET program has open for itself.</summary>
    private const int WouldBlock = 11;

    public static void Retry(Action action) => Retry(() =>
    {
        action();
        return true;
    });

    /// <summary>Gives up after half a second, and throws the last error.</summary>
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

    /// <summary>Windows answers "access denied" to who replaces an open file.</summary>
    private static bool IsBusy(Exception error) =>
        error.HResult is SharingViolation or LockViolation or WouldBlock
        || error is UnauthorizedAccessException && OperatingSystem.IsWindows();
}
