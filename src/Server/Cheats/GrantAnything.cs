using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Each field that is set in the request grants something or shortens a timer.</summary>
internal sealed class GrantAnything() : PlayerOperation<GiveMeOrbsRequest, GiveMeOrbsResponse>(Handlers.GiveMeFreeOrbs)
{
    /// <summary>Opening chests holds the world's lock, so their number is limited.</summary>
    private const int MostChests = 200;

    public override bool IsCheat => true;

    protected override GiveMeOrbsResponse? Answer(GiveMeOrbsRequest request, Player player, Transaction transaction)
    {
        if (request.experience < 0 || request.count is < 0 or > MostChests || !ChangeQuests(request, player))
            return null;
        BattleStakes.AddRating(player, request.rating);
        player.AddExperience(request.experience);
        var answer = new GiveMeOrbsResponse();
        for (var i = 0; i < request.count && request.chestType != ChestType.UndefinedChest; i++)
            answer.rewards.AddRange(player.OpenChest(request.chestType));
        if (request.upgradeCards)
            player.State.cards.ForEach(GrantCards.LevelUp);
        foreach (var type in request.chestsToAward.Where(type => type != ChestType.UndefinedChest))
            Award(player, type);
        ChangeTimers(request, player);
        var state = player.State;
        state.victoryChestPoints = (int)Math.Clamp(
            (long)state.victoryChestPoints + request.victoryChestPoints, 0,
            transaction.Mechanics.ChestSettings?.VictoryPointsCap ?? 0);
        answer.victoryChestPoints = state.victoryChestPoints;
        answer.victoryChestCooldownEndTime = state.victoryChestCooldownEndTime;
        answer.questState = state.questState;
        return answer;
    }

    private static void Award(Player player, ChestType type)
    {
        var chest = Chests.Describe(player.Transaction.Mechanics, type, player.Info.arenaLevel);
        chest.state = type == ChestType.WoodenChest ? ChestInfo.ChestState.ReadyChest : ChestInfo.ChestState.ClosedChest;
        ChestSlots.Add(player, chest);
    }

    private static void ChangeTimers(GiveMeOrbsRequest request, Player player)
    {
        var state = player.State;
        state.nextFreeGiftRestockTimestamp -= request.reduceFreeGiftTimer;
        state.vipInfo?.expiresAt -= request.reduceVipExpiry;
        ChestSlots.Of(player).Find(chest =>
            chest.state == ChestInfo.ChestState.OpeningChest)?.openingAt -= request.reduceOpeningChestTimer;
        state.victoryChestCooldownEndTime = Shorten(state.victoryChestCooldownEndTime, request.reduceVictoryChestTimer);
        if (state.questState is not { } quests)
            return;
        quests.nextRerollTimestamp = Shorten(quests.nextRerollTimestamp, request.reduceQuestRerollTimer);
        quests.nextRegenTimestamp = Shorten(quests.nextRegenTimestamp, request.reduceQuestRegenTimer);

        // A negative time ends the timer at once.
        long Shorten(long end, long milliseconds) => milliseconds < 0 ? player.Now + milliseconds : end - milliseconds;
    }

    /// <summary>
    /// Puts the requested quest into the first free slot, or into the first slot if none is free. Returns whether the request was
    /// valid.
    /// </summary>
    private static bool ChangeQuests(GiveMeOrbsRequest request, Player player)
    {
        var book = new QuestBook(player);
        if (request.questId != 0)
        {
            if (book.Rules.FindQuestById(request.questId) == null)
                return false;
            book.HandOut(request.questId, Enumerable.Range(0, Battle.QuestSettings.Slots).FirstOrDefault(
                slot => book.State.activeQuests.TrueForAll(quest => quest.slot != slot || quest.questId == request.questId)));
        }
        if (request.clientEvent is not { } report)
            return true;
        if (!Enum.TryParse(report.eventType, out UserEventType type) || report.progressIncrease < 1)
            return false;
        var happened = new QuestEvent(type, report.progressIncrease);
        foreach (var parameter in report.parameters)
        {
            if (Enum.TryParse(parameter.key, out ParameterKey key))
                happened = happened.AddParameter(key, new QuestValue(parameter.type, parameter.value ?? ""));
        }
        Quests.Tell(player, happened);
        return true;
    }
}
