using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

// Reports the result to the battle server.
public abstract partial class OnlineBattleStarter
{
    private bool isReporting;

    protected override void OnBattleFinished(BattleEndArgs result)
    {
        UserPlayerPrefs.BattleUnderWay.Clear();
        // If the server has declared the winner, it has already closed the battle.
        if (BattleMaster.Instance.ServerDeclaredWinner != CreepOwner.UndefinedCreepOwner)
            return;
        var report = new FinishBattleRequest { winner = result.Winner, wasOvertime = result.WasOvertime };
        var reason = new Reason { type = ReasonType.BattleGain, item = "" };
        var gold = new CurrencyTransaction { softCurrency = result.GoldTotal, reason = reason };
        report.rewards.Add(new Reward { type = RewardType.Currency, currencies = gold });
        report.rewards.Add(new Reward { type = RewardType.Rating, rating = result.RealRatingDiff });
        if (result.IsMultiplayer)
            UpdateQuests(report, result, result.Simulator!);
        isReporting = true;
        Handlers.FinishBattle.Ask(report, _ => OnResultReceived());
    }

    private void OnResultReceived()
    {
        isReporting = false;
        // The next battle may already use the connection.
        if (BattleModel.Instance.BattleStarter is not OnlineBattleStarter { GotTicket: true } next || next == this)
            BattleServerLoginModel.Instance.Kill();
    }

    private static void UpdateQuests(FinishBattleRequest report, BattleEndArgs result, BattleSimulator battle)
    {
        var left = CountQuests(battle.LeftPlayer);
        var right = CountQuests(battle.RightPlayer);
        report.leftPlayerQuestProgress.AddRange(left.ConvertAll(progress => progress.ToProto()));
        report.rightPlayerQuestProgress.AddRange(right.ConvertAll(progress => progress.ToProto()));
        QuestEvent.BattleFinished(result.UserIsWinner, battle.UserPlayer!.WizardType, battle.OpponentPlayer!.WizardType)
            .UpdateQuest(true);
        foreach (var progress in battle.UserPlayer == battle.LeftPlayer ? left : right)
            progress.UpdateQuest(false);
    }

    private static List<QuestEvent> CountQuests(WizardPlayer? player)
    {
        try
        {
            return (player?.QuestTracker as BattleQuestTracker)?.BattleEnded() ?? [];
        }
        catch (Exception error)
        {
            NLog.FatalError("The quests of a battle could not be counted.", error);
            return [];
        }
    }
}
