namespace Gloamcraft.Models;

/// <summary>The circles of friends that the server keeps, if it does.</summary>
public sealed class CircleSettings : NSettings<CircleSettings>
{
    /// <summary>Where they are asked; it ends with a slash. Empty where there are none.</summary>
    public string Address { get; set; } = "";

    /// <summary>What tells these circles from those of another server, which may have the same address tomorrow.</summary>
    public string Id { get; set; } = "";

    /// <summary>Offered to who has none to give; empty where strangers would meet by it.</summary>
    public string ProposedWord { get; set; } = "";

    /// <summary>Somebody could come back here.</summary>
    public bool HasMembers { get; set; }
}
