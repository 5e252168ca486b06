using System.Diagnostics;
using System.IO;
using System.Threading;
using Gloamcraft.Platform;
using Microsoft.Win32.SafeHandles;

namespace Gloamcraft.Game;

/// <summary>The folder for a player's preferences, downloads and local server data.</summary>
internal static class DataFolder
{
    /// <summary>A game that has just been closed or killed may need this time to release its files on a busy machine.</summary>
    private static readonly TimeSpan ReleaseTimeout = TimeSpan.FromSeconds(3);

    /// <summary>The folder may not exist yet.</summary>
    public static string Default => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "gloamcraft");

    /// <summary>
    /// Locks the folder until the returned object is disposed or the program ends, so that no other game writes to the same
    /// files.
    /// </summary>
    public static IDisposable Claim(string folder)
    {
        var claim = Path.Combine(folder, "in-use");
        try
        {
            PrivateFile.CreateFolder(folder);
            return OpenAlone(claim);
        }
        catch (IOException error) when (File.Exists(claim))
        {
            throw new IOException(
                $"The game is already running with the player in '{folder}'. Go on in its window, or close that first.", error);
        }
        catch (IOException error)
        {
            throw new IOException($"The game cannot use its data folder '{folder}': {error.Message}", error);
        }
        catch (UnauthorizedAccessException error)
        {
            throw new IOException($"The game may not write to its data folder '{folder}'.", error);
        }
    }

    private static SafeFileHandle OpenAlone(string claim)
    {
        for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(50))
        {
            try
            {
                return File.OpenHandle(claim, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            }
            catch (IOException) when (watch.Elapsed < ReleaseTimeout && File.Exists(claim))
            {
            }
        }
    }
}
