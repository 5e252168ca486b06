using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A player's session at the game world. Nothing else of a player stays in memory.</summary>
/// <param name="Secret">Proves to the battle server that a message is this player's; another one for each login.</param>
internal sealed record Presence(ClientSession Session, long Secret)
{
    public AvailabilityStatus Availability { get; set; } = AvailabilityStatus.Available;
}
