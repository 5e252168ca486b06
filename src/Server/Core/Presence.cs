using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A player's session at the game world. Nothing else of a player stays in memory.</summary>
/// <param name="Secret">Proves to the battle server that a message is this player's; another one for each login.</param>
/// <param name="Device">As its client names it; empty for one that doesn't.</param>
internal sealed record Presence(ClientSession Session, long Secret, string Device)
{
    public AvailabilityStatus Availability { get; set; } = AvailabilityStatus.Available;
}
