namespace Gloamcraft.Framework;

/// <summary>
/// Provides one shared variable for each key of the preferences. Callers keep the variable instead of requesting it again.
/// </summary>
public static partial class PlayerPrefVariables
{
    private static readonly Dictionary<string, IPlayerPrefsVariable> KeyToVariableDictionary = [];
    private static bool autoPlayerPrefsSave;
    private static string userSufix = "";

    /// <summary>Whether each change is written to the disk before the call returns.</summary>
    public static bool AutoPlayerPrefsSave
    {
        get => autoPlayerPrefsSave;
        set
        {
            autoPlayerPrefsSave = value;
            SaveIfAsked();
        }
    }

    public static IPlayerPrefsVariable<int> GetInt(string key, bool isUserSpecific = false) =>
        GetVariable<int>(key, isUserSpecific, static (k, own) => new IntVariable(k, own));

    public static IPlayerPrefsVariable<string?> GetString(string key, bool isUserSpecific = false) =>
        GetVariable<string?>(key, isUserSpecific, static (k, own) => new StringVariable(k, own));

    public static IPlayerPrefsVariable<float> GetFloat(string key, bool isUserSpecific = false) =>
        GetVariable<float>(key, isUserSpecific, static (k, own) => new FloatVariable(k, own));

    public static IPlayerPrefsVariable<bool> GetBool(string key, bool isUserSpecific = false) =>
        GetVariable<bool>(key, isUserSpecific, static (k, own) => new BoolVariable(k, own));

    public static IPlayerPrefsVariable<DateTime> GetDateTime(string key, bool isUserSpecific = false) =>
        GetVariable<DateTime>(key, isUserSpecific, static (k, own) => new DateTimeVariable(k, own));

    public static IPlayerPrefsVariable<long> GetLong(string key, bool isUserSpecific = false) =>
        GetVariable<long>(key, isUserSpecific, static (k, own) => new LongVariable(k, own));

    /// <summary>Sets the suffix of keys whose values belong to the current player.</summary>
    public static void SetUserSufix(string? sufix)
    {
        if (sufix == userSufix)
            return;
        userSufix = sufix ?? "";
        foreach (var variable in KeyToVariableDictionary.Values)
            variable.InitializeWithPlayerSufix();
    }

    /// <summary>Drops all variables. Tests use it to simulate a restart of the program.</summary>
    internal static void Forget() => KeyToVariableDictionary.Clear();

    private static void SaveIfAsked()
    {
        if (autoPlayerPrefsSave)
            Platform.Preferences.Save();
    }

    private static IPlayerPrefsVariable<T> GetVariable<T>(
        string key, bool isUserSpecific, Func<string, bool, IPlayerPrefsVariable<T>> make)
    {
        if (string.IsNullOrWhiteSpace(key))
            throw new ArgumentNullException(nameof(key));
        if (!KeyToVariableDictionary.TryGetValue(key, out var known))
            KeyToVariableDictionary[key] = known = make(key, isUserSpecific && !PlatformInfo.IsMobilePlatform);
        return known as IPlayerPrefsVariable<T>
            ?? throw new InvalidOperationException($"Key '{key}' is already initialized as key of different type.");
    }
}
