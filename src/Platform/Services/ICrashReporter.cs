using System.IO;
using System.Text;

namespace Gloamcraft.Platform;

/// <summary>Keeps what is known about an error for those who mend it. Any thread may call.</summary>
public interface ICrashReporter
{
    void SetKey(string key, string value);
    void Report(string name, string reason, string stackTrace);
}

/// <summary>Writes a file into the data folder, with the keys.</summary>
internal sealed class CrashFile : ICrashReporter
{
    private readonly Dictionary<string, string> keys = new();

    public void SetKey(string key, string value)
    {
        lock (keys)
            keys[key] = value;
    }

    public void Report(string name, string reason, string stackTrace)
    {
        if (Host.Options.DataFolder.Length == 0)
            return;
        lock (keys)
        {
            var text = new StringBuilder($"{DateTime.UtcNow:u} {name}: {reason}\n{stackTrace}\n");
            foreach (var (key, value) in keys)
                text.Append($"  {key} = {value}\n");
            try
            {
                File.AppendAllText(Path.Combine(Host.Options.DataFolder, "crashes.txt"), text.Append('\n').ToString());
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                EngineLog.Warning($"The crash report could not be written: {error.Message}");
            }
        }
    }
}
