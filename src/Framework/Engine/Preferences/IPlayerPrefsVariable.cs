namespace Gloamcraft.Framework;

/// <summary>A value that is stored in the preferences.</summary>
public interface IPlayerPrefsVariable
{
    /// <summary>The key in the preferences. If the value belongs to one player, it ends with the player's suffix.</summary>
    string Key { get; }

    bool HasValue { get; }

    void DeleteKey();

    /// <summary>Called when another player has logged in, so that values of that player are read.</summary>
    void InitializeWithPlayerSufix();
}

public interface IPlayerPrefsVariable<T> : IPlayerPrefsVariable
{
    /// <summary>Returns the type's default when no value is stored.</summary>
    T Value { get; set; }

    T GetValueOrDefault(T defaultValue);
}
