namespace Gloamcraft.Client;

public enum CircleAnswer
{
    Done,

    /// <summary>Nobody has used this name yet.</summary>
    UnknownName,
    WrongPassword,

    /// <summary>This name is not allowed for players.</summary>
    BadName,
    ShortPassword,
    ShortWord,

    /// <summary>There are too many attempts from the same address.</summary>
    TooSoon,

    /// <summary>The network cannot be reached.</summary>
    Away,
}

/// <summary>
/// The functions of the network that its sign-in dialog uses. Players with the same word are friends. Callbacks are always
/// called later and on the main thread.
/// </summary>
public interface ICircle
{
    /// <summary>True if there may be an account that a player wants to restore.</summary>
    bool HasMembers { get; }

    /// <summary>Empty if no word is proposed.</summary>
    string ProposedWord { get; }

    /// <summary>The name of the player who is signed in or was last signed in on this device, or empty.</summary>
    string Name { get; }

    /// <summary>
    /// The word as the player entered it on this device, to tell it to friends. Empty if it was entered on another device.
    /// </summary>
    string Word { get; }

    /// <param name="word">The circle word of a new member. A known member keeps the old one.</param>
    /// <param name="mayCreate">Whether an unknown name becomes a new member.</param>
    void Enter(string name, string password, string word, bool mayCreate, Action<CircleAnswer> answer);

    void ChangeWord(string word, Action<CircleAnswer> answer);
}
