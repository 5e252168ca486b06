using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Reports a tutorial battle. The server has not seen it and trusts the client. Only the next battle of the fixed order counts,
/// so each is rewarded once.
/// </summary>
internal sealed class FinishTutorialBattle()
    : PlayerOperation<FinishTutorialBattleRequest, FinishTutorialBattleResponse>(Handlers.FinishTutorialBattle)
{
    protected override FinishTutorialBattleResponse? Answer(
        FinishTutorialBattleRequest request, Player player, Transaction transaction)
    {
        if (Tutorials.NextBattle(player) is not { } battle
            || request.tutorialBattleFinished != player.State.tutorialsProgress!.numCompletedBattles)
        {
            return null;
        }
        var answer = new FinishTutorialBattleResponse { status = SimpleStatus.Success };
        if (!request.won)
            return answer;
        answer.rewards.AddRange(Tutorials.GrantCurrency(player, battle.TutorialReward));
        player.Info.userStats!.battlesWon++;
        BattleStakes.AddRating(player, battle.TutorialReward.Rating);
        VictoryChests.AddPoint(player);
        TutorialChests.Add(player, battle);
        Tutorials.Advance(player);
        return answer;
    }
}
