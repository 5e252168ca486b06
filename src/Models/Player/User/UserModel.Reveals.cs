using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Cards that the server has given, and the player has yet to see. They join the collection when their reveal closes; where a
/// battle has taken it away, the next menu hands them over.
/// </summary>
public partial class UserModel
{
    private readonly List<Reward> unrevealed = [];

    /// <summary>Somebody is about to reveal them.</summary>
    public void AwaitReveal(IEnumerable<Reward> rewards) => unrevealed.AddRange(rewards);

    /// <summary>They wait for a reveal that no change of scene can take away.</summary>
    public void PostponeReveal(IEnumerable<Reward> rewards) => unrevealed.RemoveAll(rewards.Contains);

    /// <summary>The player has seen them.</summary>
    public void GiveCardRewards(IEnumerable<Reward> rewards)
    {
        PostponeReveal(rewards);
        GiveRewards(rewards);
    }

    /// <summary>All whose reveal is gone.</summary>
    public void GiveUnrevealedCards() => GiveCardRewards([.. unrevealed]);
}
