using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Replaces an unfinished quest by another. This is possible once in a certain time.</summary>
internal sealed class RerollQuest() : PlayerOperation<RerollQuestRequest, RerollQuestResponse>(Handlers.RerollQuest)
{
    protected override RerollQuestResponse? Answer(RerollQuestRequest request, Player player, Transaction transaction)
    {
        var book = new QuestBook(player);
        if (!book.State.riggingComplete || book.State.nextRerollTimestamp > player.Now + UnixTime.ClockLeeway
            || book.Find(request.questId) is not { } quest || QuestBook.IsCompleted(quest) || book.Reroll(quest) is not { } drawn)
        {
            return null;
        }
        return new RerollQuestResponse { status = SimpleStatus.Success, newQuest = drawn, questState = book.State };
    }
}
