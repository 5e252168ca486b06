namespace Gloamcraft.Framework;

/// <summary>A small value that outlives the program.</summary>
public interface IPlayerPrefsVariable
{
    /// <summary>The key in the store, with the player's suffix where the value is the player's own.</summary>
    string Key { get; }

    bool HasValue { get; }

    void DeleteKey();

    /// <summary>The player has changed: a value of the player's own is looked for anew.</summary>
    void InitializeWithPlayerSufix();
}

public interface IPlayerPrefsVariable<T> : IPlayerPrefsVariable
{
    /// <summary>The type's zero when there is no value.</summary>
    T Value { get; set; }

    T GetValueOrDefault(T defaultValue);
}
