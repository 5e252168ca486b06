namespace Gloamcraft.Platform;

/// <summary>
/// Small values that are stored on the device. Each key has an integer, a float or a text. They are saved one second after the
/// last change, when the window loses the focus, and at the end.
/// </summary>
public static class Preferences
{
    private const double Delay = 1;
    private const double LongestDelay = 10;
    private const double DelayAfterFailure = 10;

    private static readonly Dictionary<string, object> Values = new();
    private static PreferencesFile? file;
    private static double firstChange;
    private static double lastChange;

    /// <summary>Raised when the file couldn't be written.</summary>
    public static event Action? NotSaved;

    /// <summary>The path to which a damaged file was moved at this start, or null.</summary>
    public static string? SetAside { get; private set; }

    public static bool Has(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int missing = 0) => Values.GetValueOrDefault(key) is int value ? value : missing;

    public static float GetFloat(string key, float missing = 0) => Values.GetValueOrDefault(key) is float value ? value : missing;

    public static string GetText(string key, string missing = "") => Values.GetValueOrDefault(key) as string ?? missing;

    public static void Set(string key, int value) => Store(key, value);

    public static void Set(string key, float value) => Store(key, value);

    public static void Set(string key, string value) => Store(key, value ?? "");

    public static void Delete(string key)
    {
        if (Values.Remove(key))
            MarkChanged();
    }

    /// <summary>Saves all changes immediately. If that fails, it is tried again later and at the end.</summary>
    public static void Save()
    {
        if (lastChange <= 0)
            return;
        var isSaved = file == null || file.Write(Values);
        firstChange = lastChange = isSaved ? 0 : Clock.RealTime + DelayAfterFailure;
        if (!isSaved)
            NotSaved?.Invoke();
    }

    internal static void Open(string folder)
    {
        Values.Clear();
        lastChange = 0;
        file = folder.Length == 0 ? null : new PreferencesFile(folder);
        SetAside = file?.Read(Values);
    }

    internal static void SaveWhenDue()
    {
        if (lastChange > 0 && (Clock.RealTime >= lastChange + Delay || Clock.RealTime >= firstChange + LongestDelay))
            Save();
    }

    private static void Store(string key, object value)
    {
        ArgumentNullException.ThrowIfNull(key);
        if (Values.TryGetValue(key, out var old) && old.Equals(value))
            return;
        Values[key] = value;
        MarkChanged();
    }

    private static void MarkChanged()
    {
        var now = Math.Max(Clock.RealTime, double.Epsilon);
        if (lastChange <= 0)
            firstChange = now;
        lastChange = now;
    }
}
