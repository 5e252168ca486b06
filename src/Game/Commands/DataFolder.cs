using System.IO;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Where a player's preferences, downloads and own server lie.</summary>
internal static class DataFolder
{
    /// <summary>It need not be there yet.</summary>
    public static string Default => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "gloamcraft");

    /// <summary>
    /// Keeps out other games, which would write over these files, until it is disposed or the program dies.
    /// </summary>
    public static IDisposable Claim(string folder)
    {
        var claim = Path.Combine(folder, "in-use");
        try
        {
            OwnerFile.CreateFolder(folder);
            return File.OpenHandle(claim, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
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
}
