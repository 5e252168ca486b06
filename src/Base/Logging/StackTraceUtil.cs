using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Text;

namespace Gloamcraft.Base;

/// <summary>
/// Captures and formats stack traces. If queued work fails, the trace also contains the frames of the code that has queued it.
/// </summary>
public static class StackTraceUtil
{
    private const string SeparatorName = "ExternalStackTrace";

    private static readonly StackFrame Separator = new(SeparatorName, 0);

    private static readonly HashSet<Type> LoggerTypes =
        [typeof(NLog), typeof(NLogger), typeof(StackTraceUtil), typeof(DefaultNLoggerImplementation)];

    /// <summary>
    /// Returns the frames above the caller without the next <paramref name="skipFrames"/>. If <paramref name="traceFrames"/> is
    /// 0, it returns the whole stack with file names. Otherwise it returns that many frames without file names.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static StackFrame[] GetCurrentExecutionStackTrace(int skipFrames, int traceFrames)
    {
        if (traceFrames < 1)
            return new StackTrace(skipFrames + 2, true).GetFrames();
        var frames = new StackFrame[traceFrames];
        for (var i = 0; i < traceFrames; i++)
            frames[i] = new StackFrame(skipFrames + i + 2, false);
        return frames;
    }

    public static List<StackFrame> CreateFullStackTrace(Exception? exception, StackFrame[]? externalStackTrace)
    {
        var frames = new List<StackFrame>();
        if (exception != null)
            frames.AddRange(new StackTrace(exception, true).GetFrames());
        frames.AddRange(new StackTrace(1, true).GetFrames().Where(f => !IsLoggerFrame(f)));
        if (externalStackTrace is { Length: > 0 })
        {
            frames.Add(Separator);
            frames.AddRange(externalStackTrace);
        }
        return frames;
    }

    public static string StackTraceToString(IReadOnlyList<StackFrame> frames)
    {
        var text = new StringBuilder();
        var ended = false;
        for (var i = 0; i < frames.Count; i++)
        {
            if (ReferenceEquals(frames[i], Separator))
            {
                // After the separator, frames are printed again even if the first part was cut short.
                ended = false;
                text.Append(SeparatorName);
            }
            else if (ended || !TryAppend(text, frames[i]))
            {
                ended = true;
                continue;
            }
            if (i < frames.Count - 1)
                text.Append(Environment.NewLine);
        }
        return text.ToString();
    }

    private static bool IsLoggerFrame(StackFrame frame) =>
        frame.GetMethod()?.DeclaringType is { } type && LoggerTypes.Contains(type);

    private static bool TryAppend(StringBuilder text, StackFrame frame)
    {
        var method = frame.GetMethod();
        if (method?.DeclaringType is not { } type)
            return false;
        if (!string.IsNullOrEmpty(type.Namespace))
            text.Append(type.Namespace).Append('.');
        text.Append(type.Name).Append('.').Append(method.Name).Append(" (");
        text.AppendJoin(", ", method.GetParameters().Select(p => p.ParameterType.Name)).Append(')');
        AppendPlace(text, frame);
        return true;
    }

    private static void AppendPlace(StringBuilder text, StackFrame frame)
    {
        var file = frame.GetFileName();
        if (string.IsNullOrEmpty(file))
            return;
        var directory = Directory.GetCurrentDirectory();
        if (file.Length > directory.Length && file.StartsWith(directory, StringComparison.OrdinalIgnoreCase))
            file = file[(directory.Length + 1)..];
        text.Append(" (at ").Append(file.Replace('\\', '/'));
        if (frame.GetFileLineNumber() > 0)
            text.Append(':').Append(frame.GetFileLineNumber());
        text.Append(')');
    }
}
