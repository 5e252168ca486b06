using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Exchanges an unfinished quest for another, once in a while.</summary>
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
