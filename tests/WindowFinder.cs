using System.Diagnostics;

namespace Gloamcraft;

/// <summary>Finds windows on the virtual display, which several test programs use at the same time.</summary>
internal static class WindowFinder
{
    private const int MostTries = 100;

    /// <summary>Waits for a window with this title and returns its id, as xdotool expects it.</summary>
    public static string Find(string title)
    {
        // The search fails if another window closes in the meantime.
        for (var tries = 0; tries < MostTries; tries++)
        {
            using var search = Process.Start(new ProcessStartInfo("xdotool", ["search", "--sync", "--name", title])
            {
                RedirectStandardOutput = true,
            })!;
            if (search.StandardOutput.ReadLine() is { } window)
                return window;
        }
        throw new InvalidOperationException($"No window has the title '{title}'.");
    }
}
