using System.IO;
using System.Text;

namespace Gloamcraft.Platform;

/// <summary>Keeps what is known about an error for those who mend it. Any thread may call.</summary>
public interface ICrashReporter
{
    void SetKey(string key, string value);
    void Note(string text);
    void Report(string name, string reason, string stackTrace);
}

/// <summary>Writes a file into the data folder, with the keys and the latest notes.</summary>
internal sealed class CrashFile : ICrashReporter
{
    private const int KeptNotes = 64;

    private readonly Dictionary<string, string> keys = new();
    private readonly Queue<string> notes = new();

    public void SetKey(string key, string value)
    {
        lock (keys)
            keys[key] = value;
    }

    public void Note(string text)
    {
        lock (keys)
        {
            notes.Enqueue(text);
            if (notes.Count > KeptNotes)
                notes.Dequeue();
        }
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
            foreach (var note in notes)
                text.Append($"  {note}\n");
            try
            {
                File.AppendAllText(Path.Combine(Host.Options.DataFolder, "crashes.txt"), text.Append('\n').ToString());
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Host.LogWarning($"The crash report could not be written: {error.Message}");
            }
        }
    }
}
