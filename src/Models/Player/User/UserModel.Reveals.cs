using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Cards and experience that the server has granted but the player has not seen yet. Cards are added when their reveal screen
/// closes, and experience when it has flown to its counter. If a battle interrupts that, they are added when the next menu opens.
/// </summary>
public partial class UserModel
{
    private readonly List<Reward> unrevealed = [];
    private int flyingExperience;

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

    /// <summary>Registers experience that is about to fly to its counter.</summary>
    public void AwaitExperience(int amount) => flyingExperience += amount;

    /// <summary>Adds experience that has arrived at its counter.</summary>
    public void ReceiveExperience(int amount)
    {
        flyingExperience = Math.Max(0, flyingExperience - amount);
        AddExperienceOnClient(amount);
    }

    /// <summary>Adds all experience whose counter was closed before it arrived.</summary>
    public void ReceiveFlyingExperience() => ReceiveExperience(flyingExperience);
}
