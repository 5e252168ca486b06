namespace Gloamcraft.Framework;

/// <summary>The types of message that every chat has. A game adds its own above them.</summary>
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
