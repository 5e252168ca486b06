namespace Gloamcraft.Client;

public enum CircleAnswer
{
    Done,

    /// <summary>Nobody has it yet.</summary>
    UnknownName,
    WrongPassword,

    /// <summary>Players may not bear it.</summary>
    BadName,
    ShortPassword,
    ShortWord,

    /// <summary>Others behind the same address keep trying.</summary>
    TooSoon,

    /// <summary>The network is out of reach.</summary>
    Away,
}

/// <summary>
/// The network's side of its own dialog. Who gives the same word is a friend. It answers on the main thread, never at once.
/// </summary>
public interface ICircle
{
    /// <summary>Somebody could come back who has lost the way.</summary>
    bool HasMembers { get; }

    /// <summary>Empty where there is none.</summary>
    string ProposedWord { get; }

    /// <summary>Of who is signed in here, or was the last; else empty.</summary>
    string Name { get; }

    /// <summary>As it was typed on this device, for the player to pass on; empty when it was typed on another one.</summary>
    string Word { get; }

    /// <param name="word">Empty to keep the one that the member has.</param>
    /// <param name="mayCreate">Whether an unknown name becomes a new member.</param>
    void Enter(string name, string password, string word, bool mayCreate, Action<CircleAnswer> answer);

    void ChangeWord(string word, Action<CircleAnswer> answer);
}
