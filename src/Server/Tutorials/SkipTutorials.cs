using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Ends all tutorials, and grants the rewards of the remaining tutorial battles. The rating does not change, because the client
/// would not change its own copy.
/// </summary>
internal sealed class SkipTutorials() : PlayerOperation<SkipTutorialsRequest, SkipTutorialResponse>(Handlers.SkipTutorial)
{
    protected override SkipTutorialResponse Answer(SkipTutorialsRequest request, Player player, Transaction transaction)
    {
        var answer = new SkipTutorialResponse();
        for (; Tutorials.NextBattle(player) is { } battle; Tutorials.Advance(player))
        {
            answer.rewards.AddRange(Tutorials.GrantCurrency(player, battle.TutorialReward));
            answer.rewards.AddRange(player.Grant(TutorialChests.Roll(player, battle.TutorialReward)));
        }

        player.State.tutorialsProgress!.nonCompletedSteps.Clear();
        return answer;
    }
}
