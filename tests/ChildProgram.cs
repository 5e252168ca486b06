using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Threading.Tasks;

namespace Gloamcraft;

/// <summary>
/// A program that a test has started. If it makes no progress, it is killed, so that the test fails instead of waiting forever.
/// A new line in its log is progress, and so is work of its main thread.
/// </summary>
internal sealed class ChildProgram : IDisposable
{
    private const int LinesInReport = 20;

    /// <summary>On a busy machine, every program takes much longer. This only stops endless loops.</summary>
    private static readonly TimeSpan MostWorkWithoutLog = TimeSpan.FromMinutes(15);

    private readonly Process process;
    private readonly TimeSpan patience;
    private readonly System.Threading.Timer watch;
    private readonly Task log;
    private readonly Queue<string> lastLines = new();
    private TimeSpan busyBefore, workAtLastLine;
    private bool hasLogged;
    private string? fault;

    /// <param name="patience">How long it may do nothing.</param>
    public ChildProgram(ProcessStartInfo start, TimeSpan? patience = null)
    {
        start.RedirectStandardError = true;
        if (OperatingSystem.IsLinux())
            UseDefaultSignals(start);
        process = Process.Start(start)!;
        log = Task.Run(ReadLog);
        this.patience = patience ?? TimeSpan.FromMinutes(3);
        watch = new System.Threading.Timer(_ => CheckProgress(), null, this.patience, this.patience);
    }

    /// <summary>The standard output, if it is redirected. It ends when the program is killed.</summary>
    public StreamReader Output => process.StandardOutput;

    public void Kill() => process.Kill(entireProcessTree: true);

    /// <summary>
    /// Waits for the end. Returns null if the program has succeeded, and otherwise the reason and the last log lines.
    /// </summary>
    public async Task<string?> WaitForFault()
    {
        await process.WaitForExitAsync().ConfigureAwait(false);
        if (process.ExitCode == 0)
            return null;
        // Programs that it has started may keep the log open.
        await Task.WhenAny(log, Task.Delay(TimeSpan.FromSeconds(5))).ConfigureAwait(false);
        lock (lastLines)
            return $"The program {fault ?? $"ended with {process.ExitCode}"}:\n{string.Join('\n', lastLines)}";
    }

    public void Dispose()
    {
        watch.Dispose();
        process.Dispose();
    }

    /// <summary>
    /// Background jobs of a shell, and programs under "nohup", ignore some signals. Their children would inherit that.
    /// </summary>
    private static void UseDefaultSignals(ProcessStartInfo start)
    {
        start.ArgumentList.Insert(0, start.FileName);
        start.ArgumentList.Insert(0, "--default-signal");
        start.FileName = "env";
    }

    private void ReadLog()
    {
        while (process.StandardError.ReadLine() is { } line)
        {
            lock (lastLines)
            {
                hasLogged = true;
                lastLines.Enqueue(line);
                if (lastLines.Count > LinesInReport)
                    lastLines.Dequeue();
            }
        }
    }

    private void CheckProgress()
    {
        // A program that stands at a breakpoint does nothing.
        if (Debugger.IsAttached)
            return;
        try
        {
            process.Refresh();
            var busy = BusyTime();
            var work = process.TotalProcessorTime;
            lock (lastLines)
            {
                if (hasLogged)
                    workAtLastLine = work;
                else if (busy - busyBefore < patience / 2)
                    fault = "did nothing for too long";
                else if (work - workAtLastLine > MostWorkWithoutLog)
                    fault = "worked for too long without a line in its log";
                hasLogged = false;
                busyBefore = busy;
            }
            if (fault != null)
                Kill();
        }
        catch (Exception error) when (error is InvalidOperationException or IOException or System.ComponentModel.Win32Exception)
        {
            // The program has ended in the meantime.
        }
    }

    /// <summary>The processor time of the main thread, including the time for which it waited for a processor.</summary>
    private TimeSpan BusyTime()
    {
        if (!OperatingSystem.IsLinux())
            return process.TotalProcessorTime;
        // Both values are in nanoseconds.
        var times = Array.ConvertAll(
            File.ReadAllText($"/proc/{process.Id}/schedstat").Split(' '),
            static time => long.Parse(time, CultureInfo.InvariantCulture));
        return TimeSpan.FromMicroseconds((times[0] + times[1]) / 1000);
    }
}
