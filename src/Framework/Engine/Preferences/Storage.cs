namespace Gloamcraft.Framework;

public interface StorageApi
{
    bool HasKey(string key);
    void ClearKey(string key);

    /// <summary>Returns an empty text when the key is missing.</summary>
    string GetStringForKey(string key);
    void StoreStringForKey(string key, string value);
}

/// <summary>Stores texts by key. The text variables with the same keys read the same values.</summary>
public static class Storage
{
    /// <summary>Login credentials are encrypted before they are stored.</summary>
    private static readonly HashSet<string> ProtectedKeys = [LoginConstants.LastValidationDataKey];

    public static StorageApi Instance { get; } = new DefaultStorage();

    private sealed class DefaultStorage : StorageApi
    {
        public bool HasKey(string key) => PlayerPrefVariables.GetString(key).HasValue;

        public void ClearKey(string key) => PlayerPrefVariables.GetString(key).DeleteKey();

        public string GetStringForKey(string key)
        {
            var text = PlayerPrefVariables.GetString(key).GetValueOrDefault("") ?? "";
            return ProtectedKeys.Contains(key) ? ValueProtection.Unprotect(text) : text;
        }

        public void StoreStringForKey(string key, string value) =>
            PlayerPrefVariables.GetString(key).Value = ProtectedKeys.Contains(key) ? ValueProtection.Protect(value) : value;
    }
}
