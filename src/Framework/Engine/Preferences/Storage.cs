namespace Gloamcraft.Framework;

public interface StorageApi
{
    bool HasKey(string key);
    void ClearKey(string key);

    /// <summary>An absent key reads as the empty text.</summary>
    string GetStringForKey(string key);
    void StoreStringForKey(string key, string value);
}

/// <summary>Texts by key, shared with the text variables of the same keys.</summary>
public static class Storage
{
    /// <summary>What proves who the player is never lies on the disk in the clear.</summary>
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
