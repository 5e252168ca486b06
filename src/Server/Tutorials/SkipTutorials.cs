using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Ends all tutorials, and pays what their battles had left to give. No trophies: the client would not add them.
/// </summary>
internal sealed class SkipTutorials() : PlayerOperation<SkipTutorialsRequest, SkipTutorialResponse>(Handlers.SkipTutorial)
{
    protected override SkipTutorialResponse Answer(SkipTutorialsRequest request, Player player, Transaction transaction)
    {
        var answer = new SkipTutorialResponse();
        for (; Tutorials.NextBattle(player) is { } battle; Tutorials.Advance(player))
        {
            answer.rewards.AddRange(Tutorials.PayPurse(player, battle.TutorialReward));
            answer.rewards.AddRange(player.Grant(TutorialChests.Roll(player, battle.TutorialReward)));
        }

        player.State.tutorialsProgress!.nonCompletedSteps.Clear();
        return answer;
    }
}
