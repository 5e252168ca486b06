using System.Text;

namespace Gloamcraft.Platform;

/// <summary>Keeps what is known about an error for those who mend it. Any thread may call.</summary>
public interface ICrashReporter
{
    void SetKey(string key, string value);
    void Report(string name, string reason, string stackTrace);
}

/// <summary>Adds them to the log that the player can send, with the keys.</summary>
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
