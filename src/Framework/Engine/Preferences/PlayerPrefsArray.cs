namespace Gloamcraft.Framework;

/// <summary>Stores an array of texts as one text of the preferences, with one element per line.</summary>
public static class PlayerPrefsArray
{
    private const char Separator = '\n';

    /// <summary>Returns false when nothing was written, as for an empty array.</summary>
    public static bool SetStringArray(string key, string?[]? stringArray)
    {
        if (key == null || stringArray is not { Length: > 0 })
            return false;
        Platform.Preferences.Set(key, string.Join(Separator, stringArray));
        return true;
    }

    /// <summary>Returns an array of default values when the key is missing.</summary>
    public static string[] GetStringArray(string key, string defaultValue, int defaultSize)
    {
        if (Platform.Preferences.Has(key))
            return Platform.Preferences.GetText(key).Split(Separator);
        var array = new string[defaultSize];
        Array.Fill(array, defaultValue);
        return array;
    }
}
