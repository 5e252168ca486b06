using System.Buffers.Text;
using System.Diagnostics;
using System.IO;
using System.Threading;
using Microsoft.Win32.SafeHandles;

namespace Gloamcraft.Playthrough;

/// <summary>
/// The threads beside the main one, as Linux sees them. One that wants to run is at work, however long a busy machine keeps it
/// waiting; and what is written to a local socket wakes its reader at once, so no request can hide between two of them.
/// </summary>
internal sealed class OtherThreads
{
    private const string Folder = "/proc/self/task";

    /// <summary>A thread that never rests slows the game down, and does not stop it.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(2);

    /// <summary>Nothing in the game waits for these.</summary>
    private static readonly byte[][] Bystanders = [[.. "llvmpipe"u8], [.. ".NET Tiered"u8], [.. "Sounds"u8]];

    private readonly Dictionary<string, Watched> threads = new() { [$"{Folder}/{Environment.ProcessId}"] = new Watched() };
    private readonly byte[] buffer = new byte[4096];

    public static bool CanBeWatched => OperatingSystem.IsLinux();

    /// <summary>Returns when each of them rests, or has rested since the last call.</summary>
    public void LetCatchUp()
    {
        if (!CanBeWatched)
            return;
        var start = Stopwatch.GetTimestamp();
        while (IsAnyBehind() && Stopwatch.GetElapsedTime(start) < LongestWait)
            Thread.Sleep(1);
        foreach (var thread in threads.Values)
            thread.RestsBefore = thread.Rests;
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
                isAnyBehind |= IsBehind(thread);
            }
            catch (IOException)
            {
                // It has just ended.
            }
        }
        return isAnyBehind;
    }

    private bool IsBehind(Watched thread)
    {
        if (thread.Status == null)
            return false;
        ReadOnlySpan<byte> status = buffer.AsSpan(0, RandomAccess.Read(thread.Status, buffer, 0));
        foreach (var name in Bystanders)
        {
            if (!After(status, "Name:\t"u8).StartsWith(name))
                continue;
            thread.Status.Dispose();
            thread.Status = null;
            return false;
        }
        _ = Utf8Parser.TryParse(After(status, "\nvoluntary_ctxt_switches:\t"u8), out thread.Rests, out _);
        // Running or ready to, or waiting for the disk.
        return After(status, "\nState:\t"u8) is [(byte)'R' or (byte)'D', ..] && thread.Rests == thread.RestsBefore;
    }

    private static ReadOnlySpan<byte> After(ReadOnlySpan<byte> text, ReadOnlySpan<byte> label) =>
        text.IndexOf(label) is >= 0 and var at ? text[(at + label.Length)..] : [];

    private sealed class Watched
    {
        /// <summary>None for one that does not count.</summary>
        public SafeFileHandle? Status;

        /// <summary>How often it has gone to sleep, by now and by the end of the last wait.</summary>
        public long Rests, RestsBefore;
    }
}
