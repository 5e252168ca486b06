/*
 * Stores integers, floats and texts as one JSON object. Read fills the caller's dictionary from
 * the current file, or else from the previous one, and renames files that exist but can't be read.
 * Write builds a new file next to the current one and then swaps them, while BusyFile repeats the
 * whole sequence if a file is in use. The checksum is made from the values written as JSON again,
 * not from the bytes of the file, so a change to the JSON output makes files with an older
 * checksum unreadable.
 */
using System.IO;
using System.Linq;
using System.Text.Json;

namespace Gloamcraft.Platform;

/// <summary>
/// Reads and writes the preferences. The file is replaced in one step, so it is always complete even if the program is killed.
/// The previous file is kept in case the disk damages the current one, which is detected by a checksum. If the file is edited by
/// hand, the checksum must be removed.
/// </summary>
internal sealed class PreferencesFile(string folder)
{
    /// <summary>
    /// Keeps floats apart from integers. A plain 2 would be read back as an int, and GetFloat would
    /// then return its default.
    /// </summary>
    private const string FloatMark = "f";
    private const string ChecksumKey = "(checksum)";

    private readonly string current = Path.Combine(folder, "preferences.json");
    private readonly string previous = Path.Combine(folder, "preferences.previous.json");

    /// <summary>Returns the path to which a damaged file was moved, or null.</summary>
    public string? Read(Dictionary<string, object> values)
    {
        if (TryRead(current, values))
            return null;
        // Moving the damaged file away also protects the previous one, because Replace would
        // otherwise copy the damage over it. On a first start neither file exists, and both
        // results are null.
        var aside = SetAside(current);
        var olderAside = TryRead(previous, values) ? null : SetAside(previous);
        return aside ?? olderAside;
    }

    /// <summary>Returns false when the file can't be written.</summary>
    public bool Write(Dictionary<string, object> values) => Attempt("saved", () => BusyFile.Retry(() => Replace(values)));

    /// <summary>
    /// Can run again from the start after failing halfway, so the copy and the moves overwrite what
    /// an earlier attempt left behind.
    /// </summary>
    private void Replace(Dictionary<string, object> values)
    {
        PrivateFile.CreateFolder(folder);
        var next = Path.Combine(folder, "preferences.new");
        using (var stream = PrivateFile.Create(next))
        {
            // The checksum is calculated before it is appended, so it doesn't cover itself.
            Write(values.Append(new(ChecksumKey, Checksum(values))), stream);
            // The content must be on the disk before the file is renamed. Otherwise, a power cut
            // could leave the new name with incomplete content.
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(current))
        {
            // Copying straight to the previous file could leave it half written. The current file
            // stays in place until the last move.
            var copy = Path.Combine(folder, "preferences.copy");
            File.Copy(current, copy, overwrite: true);
            File.Move(copy, previous, overwrite: true);
        }
        File.Move(next, current, overwrite: true);
    }

    private static string? SetAside(string path)
    {
        if (!File.Exists(path))
            return null;
        var aside = Path.ChangeExtension(path, $"unreadable-{DateTime.UtcNow:yyyyMMdd-HHmmss}.json");
        Attempt("set aside", () => File.Move(path, aside));
        EngineLog.Warning($"'{path}' could not be read, and is kept as '{aside}'.");
        return aside;
    }

    /// <summary>
    /// The entries are sorted because the order of a dictionary isn't guaranteed, and equal values
    /// must give an equal checksum. It is an int, so that it can be stored like any other number.
    /// </summary>
    private static int Checksum(Dictionary<string, object> values)
    {
        var text = new MemoryStream();
        Write(values.OrderBy(entry => entry.Key, StringComparer.Ordinal), text);
        return (int)text.ToArray().Aggregate(0u, System.Numerics.BitOperations.Crc32C);
    }

    /// <summary>Integers are written as numbers, texts as strings, and floats as {"f": 1.5}.</summary>
    private static void Write(IEnumerable<KeyValuePair<string, object>> values, Stream stream)
    {
        // Disposing the writer flushes it but leaves the stream open, which Replace and Checksum
        // still need.
        using var writer = new Utf8JsonWriter(stream, new JsonWriterOptions { Indented = true, NewLine = "\n" });
        writer.WriteStartObject();
        foreach (var (key, value) in values)
        {
            writer.WritePropertyName(key);
            if (value is int number)
                writer.WriteNumberValue(number);
            else if (value is float real)
                WriteFloat(writer, real);
            else
                writer.WriteStringValue((string)value);
        }
        writer.WriteEndObject();
    }

    private static void WriteFloat(Utf8JsonWriter writer, float value)
    {
        writer.WriteStartObject();
        // JSON has no numbers for NaN and infinity, so they are written as texts, which ReadFloat
        // parses.
        if (float.IsFinite(value))
            writer.WriteNumber(FloatMark, value);
        else
            writer.WriteString(FloatMark, value.ToString(System.Globalization.CultureInfo.InvariantCulture));
        writer.WriteEndObject();
    }

    /// <summary>
    /// Returns false for a missing file as well as for a damaged one. The values are complete after
    /// true and empty after a damaged file.
    /// </summary>
    private static bool TryRead(string path, Dictionary<string, object> values)
    {
        try
        {
            if (!File.Exists(path))
                return false;
            using var document = JsonDocument.Parse(BusyFile.Retry(() => File.ReadAllBytes(path)));
            values.Clear();
            foreach (var entry in document.RootElement.EnumerateObject())
            {
                // One unsuitable entry rejects the whole file: 1.5 outside an object fails in
                // GetInt32, and an object without the float mark fails in GetProperty.
                values[entry.Name] = entry.Value.ValueKind switch
                {
                    JsonValueKind.Number => entry.Value.GetInt32(),
                    JsonValueKind.Object => ReadFloat(entry.Value.GetProperty(FloatMark)),
                    _ => entry.Value.GetString() ?? "",
                };
            }
            // The entry must be removed first, because the checksum was made without it. A file
            // that has none is accepted.
            if (values.Remove(ChecksumKey, out var checksum) && !checksum.Equals(Checksum(values)))
                throw new FormatException("The checksum is another one.");
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException
            or InvalidOperationException or FormatException or KeyNotFoundException)
        {
            values.Clear();
            return false;
        }
    }

    private static float ReadFloat(JsonElement value) => value.ValueKind == JsonValueKind.Number
        ? value.GetSingle()
        : float.Parse(value.GetString()!, System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// Turns file errors into a log entry and false. Other exceptions reach the caller.
    /// </summary>
    private static bool Attempt(string what, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception($"The preferences could not be {what}.", error);
            return false;
        }
    }
}
