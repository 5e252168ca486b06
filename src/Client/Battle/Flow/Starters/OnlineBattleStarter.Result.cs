using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

// What the battle server is told at the end.
public abstract partial class OnlineBattleStarter
{
    protected override void OnBattleFinished(BattleEndArgs result)
    {
        // The server has closed the battle already.
        if (BattleMaster.Instance.ServerDeclaredWinner != CreepOwner.UndefinedCreepOwner)
            return;
        var report = new FinishBattleRequest { winner = result.Winner, wasOvertime = result.WasOvertime };
        var reason = new Reason { type = ReasonType.BattleGain, item = "" };
        var gold = new CurrencyTransaction { softCurrency = result.GoldTotal, reason = reason };
        report.rewards.Add(new Reward { type = RewardType.Currency, currencies = gold });
        report.rewards.Add(new Reward { type = RewardType.Rating, rating = result.RealRatingDiff });
        if (result.IsMultiplayer)
            UpdateQuests(report, result, result.Simulator!);
        SessionZl.BattleServer.Send(MessageCodeZL.FINISH_BATTLE, report, (_, _) => BattleServerLoginModel.Instance.Kill());
    }

    private static void UpdateQuests(FinishBattleRequest report, BattleEndArgs result, BattleSimulator battle)
    {
        CollectProgress(battle.LeftPlayer, result, report.leftPlayerQuestProgress);
        CollectProgress(battle.RightPlayer, result, report.rightPlayerQuestProgress);
        var user = battle.BattleData.GetPlayerData(battle.UserPlayerOwner)!;
        var opponent = battle.BattleData.GetPlayerData(battle.OpponentPlayer!.Owner)!;
        new QuestEvent(UserEventType.BattleFinished, 1)
            .AddParameter(ParameterKey.BattleWon, result.UserIsWinner)
            .AddParameter(ParameterKey.UserWizard, (int)user.WizardType)
            .AddParameter(ParameterKey.OpponentWizard, (int)opponent.WizardType)
            .UpdateQuest(true);
        (battle.UserPlayer!.QuestTracker as BattleQuestTracker)?.UpdateQuestModel();
    }

    private static void CollectProgress(WizardPlayer? player, BattleEndArgs result, List<QuestProgress> progress)
    {
        if (player?.QuestTracker is not BattleQuestTracker quests)
            return;
        try
        {
            quests.BattleEnded(result);
            progress.AddRange(quests.GetProgressAsProto());
        }
        catch (Exception error)
        {
            NLog.FatalError("The quests of a battle could not be counted.", error);
        }
    }
}
