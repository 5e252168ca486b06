namespace Gloamcraft.Models;

/// <summary>The friend circles that the server provides.</summary>
public sealed class CircleSettings : NSettings<CircleSettings>
{
    /// <summary>The address for requests, with a trailing slash. Empty if the server has no circles.</summary>
    public string Address { get; set; } = "";

    /// <summary>Distinguishes these circles from those of another server that may later have the same address.</summary>
    public string Id { get; set; } = "";

    /// <summary>The word suggested to a player who does not have one. Empty where strangers would meet by using it.</summary>
    public string ProposedWord { get; set; } = "";

    /// <summary>True if nobody can join the circles or find friends in them. Members can still sign in.</summary>
    public bool IsClosed { get; set; }

    /// <summary>True if the circles have human members, so that an account might be recovered here.</summary>
    public bool HasMembers { get; set; }
}
