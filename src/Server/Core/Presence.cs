using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The session of a player at the game world. No other data of players is kept in memory.</summary>
/// <param name="Secret">Proves to the battle server that a message comes from this player. It changes with each login.</param>
/// <param name="Device">The client's id of the device, or empty if it has none.</param>
internal sealed record Presence(ClientSession Session, long Secret, string Device)
{
    /// <summary>
    /// The time of the next call of <see cref="Features.CatchUp"/>. It is 0 if the player has changed since the last one.
    /// </summary>
    public long NextCatchUp { get; set; }

    public AvailabilityStatus Availability { get; set; } = AvailabilityStatus.Available;
}
