using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Completes a quest and grants its chest and gems.</summary>
internal sealed class ClaimQuest() : PlayerOperation<ClaimQuestRequest, ClaimQuestResponse>(Handlers.ClaimQuest)
{
    /// <summary>The tutorial step about claiming quests. The client completes it without telling the server.</summary>
    private const int ClaimTutorial = 19;

    protected override ClaimQuestResponse? Answer(ClaimQuestRequest request, Player player, Transaction transaction)
    {
        var book = new QuestBook(player);
        if (book.Find(request.questId) is not { } quest || !QuestBook.IsCompleted(quest)
            || book.Claim(quest) is not [_, ..] rewards)
        {
            return null;
        }
        player.State.tutorialsProgress!.nonCompletedSteps.Remove(ClaimTutorial);
        var answer = new ClaimQuestResponse { status = SimpleStatus.Success, questState = book.State };
        answer.rewards.AddRange(rewards);
        return answer;
    }
}
