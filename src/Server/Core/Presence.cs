using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The session of a player at the game world. No other data of players is kept in memory.</summary>
/// <param name="Secret">Proves to the battle server that a message comes from this player. It changes with each login.</param>
/// <param name="Device">The client's id of the device, or empty if it has none.</param>
internal sealed record Presence(ClientSession Session, long Secret, string Device)
{
    public AvailabilityStatus Availability { get; set; } = AvailabilityStatus.Available;
}
