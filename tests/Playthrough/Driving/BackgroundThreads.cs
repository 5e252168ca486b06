using System.Buffers.Text;
using System.Diagnostics;
using System.IO;
using System.Threading;
using Microsoft.Win32.SafeHandles;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Watches all threads except the main one, through Linux's /proc. A thread that is ready to run counts as busy, even if the
/// machine does not run it yet. Writing to a local socket makes the reading thread ready at once, so a request on its way always
/// shows as a busy thread.
/// </summary>
internal sealed class BackgroundThreads
{
    private const string Folder = "/proc/self/task";

    /// <summary>The maximum for one wait. A thread that never sleeps only slows the game down.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(2);

    /// <summary>The names of threads for which the game never waits.</summary>
    private static readonly byte[][] IgnoredThreads = [[.. "llvmpipe"u8], [.. ".NET Tiered"u8], [.. "Sounds"u8]];

    private readonly Dictionary<string, Watched> threads = new() { [$"{Folder}/{Environment.ProcessId}"] = new Watched() };
    private readonly byte[] buffer = new byte[4096];

    public static bool CanBeWatched => OperatingSystem.IsLinux();

    /// <summary>Waits until each thread is asleep, or has slept since the last call.</summary>
    public void LetCatchUp()
    {
        if (!CanBeWatched)
            return;
        var start = Stopwatch.GetTimestamp();
        while (IsAnyBehind() && Stopwatch.GetElapsedTime(start) < LongestWait)
            Thread.Sleep(1);
        foreach (var (path, thread) in threads)
        {
            thread.SleepsBefore = thread.Sleeps;
            if (!thread.IsAlive)
            {
                thread.Status?.Dispose();
                threads.Remove(path);
            }
            thread.IsAlive = false;
        }
    }

    private bool IsAnyBehind()
    {
        var isAnyBehind = false;
        foreach (var path in Directory.EnumerateDirectories(Folder))
        {
            try
            {
                if (!threads.TryGetValue(path, out var thread))
                    threads[path] = thread = new Watched { Status = File.OpenHandle(path + "/status") };
                thread.IsAlive = true;
                isAnyBehind |= IsBehind(thread);
            }
            catch (IOException)
            {
                // The thread has just ended.
            }
        }
        return isAnyBehind;
    }

    private bool IsBehind(Watched thread)
    {
        if (thread.Status == null)
            return false;
        ReadOnlySpan<byte> status = buffer.AsSpan(0, RandomAccess.Read(thread.Status, buffer, 0));
        foreach (var name in IgnoredThreads)
        {
            if (!After(status, "Name:\t"u8).StartsWith(name))
                continue;
            thread.Status.Dispose();
            thread.Status = null;
            return false;
        }
        _ = Utf8Parser.TryParse(After(status, "\nvoluntary_ctxt_switches:\t"u8), out thread.Sleeps, out _);
        // R is running or ready to run, and D is waiting for the disk.
        return After(status, "\nState:\t"u8) is [(byte)'R' or (byte)'D', ..] && thread.Sleeps == thread.SleepsBefore;
    }

    private static ReadOnlySpan<byte> After(ReadOnlySpan<byte> text, ReadOnlySpan<byte> label) =>
        text.IndexOf(label) is >= 0 and var at ? text[(at + label.Length)..] : [];

    private sealed class Watched
    {
        /// <summary>The open status file, or null if the thread is ignored.</summary>
        public SafeFileHandle? Status;

        /// <summary>How often the thread has gone to sleep: until now, and until the end of the last wait.</summary>
        public long Sleeps, SleepsBefore;

        /// <summary>Whether the thread was found during the current wait.</summary>
        public bool IsAlive;
    }
}
