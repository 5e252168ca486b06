using System.Net;

namespace Gloamcraft.Server;

/// <summary>A player who waits for a battle.</summary>
/// <param name="BotAt">The time at which the player gets a bot as the opponent, by the battles' clock.</param>
internal sealed record WaitingPlayer(long Player, int Rating, WizardType Wizard, BattleType Type, long BotAt)
{
    /// <summary>Players who must not be the next opponent.</summary>
    public required IReadOnlyList<long> RecentOpponents { get; init; }

    /// <summary>The address from which the player has logged in.</summary>
    public IPAddress? Address { get; init; }

    /// <summary>Whether the player has missed few battles lately.</summary>
    public bool IsReliable { get; set; }

    /// <summary>Whether all players of the address together have missed few battles lately, or none at all.</summary>
    public bool IsAddressReliable { get; set; }
    public bool IsAddressFlawless { get; set; }

    /// <summary>Whether the player's last opponent has not appeared, or has surrendered at once.</summary>
    public bool LastBattleWasSpoiled { get; set; }

    /// <summary>Whether the player may meet somebody at another address, whose time a missed battle would waste.</summary>
    public bool MayMeetStranger(WaitingPlayer opponent) => opponent.LastBattleWasSpoiled ? IsAddressFlawless : IsAddressReliable;
}
