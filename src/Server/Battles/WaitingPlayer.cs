using System.Net;

namespace Gloamcraft.Server;

/// <summary>A player who waits for a battle.</summary>
/// <param name="BotAt">The time at which the player gets a bot as the opponent, by the battles' clock.</param>
internal sealed record WaitingPlayer(long Player, int Rating, WizardType Wizard, BattleType Type, long BotAt)
{
    /// <summary>Players who must not be the next opponent.</summary>
    public required IReadOnlyList<long> RecentOpponents { get; init; }

    /// <summary>The player's address. It is unknown while the connection is interrupted.</summary>
    public IPAddress? Address { get; init; }
}
