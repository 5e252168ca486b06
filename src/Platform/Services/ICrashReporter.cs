using System.Text;

namespace Gloamcraft.Platform;

/// <summary>Stores information about errors for the developers. It may be called on any thread.</summary>
public interface ICrashReporter
{
    void SetKey(string key, string value);
    void Report(string name, string reason, string stackTrace);
}

/// <summary>Adds the reports and keys to the log file, which the player can send.</summary>
internal sealed class CrashLog : ICrashReporter
{
    private readonly Dictionary<string, string> keys = new();

    public void SetKey(string key, string value)
    {
        lock (keys)
            keys[key] = value;
    }

    public void Report(string name, string reason, string stackTrace)
    {
        var text = new StringBuilder($"{name}: {reason}\n{stackTrace}");
        lock (keys)
        {
            foreach (var (key, value) in keys)
                text.Append($"\n  {key} = {value}");
        }
        LogFile.Write(LogKind.Error, text.ToString(), null);
    }
}
