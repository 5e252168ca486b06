using System.Net;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A player in the queue for a battle.</summary>
/// <param name="BotAt">When a bot may take the opponent's place, in the time of battles.</param>
internal sealed record WaitingPlayer(long Player, int Rating, WizardType Wizard, BattleType Type, long BotAt)
{
    /// <summary>Players who are no opponents for now.</summary>
    public required IReadOnlyList<long> RecentOpponents { get; init; }

    /// <summary>Unknown while the connection is interrupted.</summary>
    public IPAddress? Address { get; init; }
}
