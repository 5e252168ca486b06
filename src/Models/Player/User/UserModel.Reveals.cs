using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Cards that the server has granted but the player has not seen yet. They are added to the collection when their reveal
/// screen closes. If a battle interrupts that screen, they are added when the next menu opens.
/// </summary>
public partial class UserModel
{
    private readonly List<Reward> unrevealed = [];

    /// <summary>Registers cards that a screen is about to reveal.</summary>
    public void AwaitReveal(IEnumerable<Reward> rewards) => unrevealed.AddRange(rewards);

    /// <summary>Removes rewards from the list, because their reveal cannot be interrupted by a change of scene.</summary>
    public void PostponeReveal(IEnumerable<Reward> rewards) => unrevealed.RemoveAll(rewards.Contains);

    /// <summary>Adds the cards to the collection after the player has seen them.</summary>
    public void GiveCardRewards(IEnumerable<Reward> rewards)
    {
        PostponeReveal(rewards);
        GiveRewards(rewards);
    }

    /// <summary>Adds all cards whose reveal screen was closed by something else.</summary>
    public void GiveUnrevealedCards() => GiveCardRewards([.. unrevealed]);
}
