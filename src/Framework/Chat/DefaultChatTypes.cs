namespace Gloamcraft.Framework;

/// <summary>The message types that every chat has. A game's own types have higher numbers.</summary>
public enum DefaultChatTypes
{
    Text = 0,
    Online = 1,
    Away = 2,
    Offline = 3,
    Join = 4,
    Leave = 5,
    Kick = 6,
}
