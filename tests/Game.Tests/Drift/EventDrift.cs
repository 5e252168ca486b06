using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>The live event, and the survey.</summary>
internal sealed class EventDrift : DriftArea
{
    private static LiveEventModel Model => LiveEventModel.Instance;

    /// <summary>The next event comes with the server's next second.</summary>
    private void Settle()
    {
        Run.Play.Step(2);
        Run.AwaitServer();
    }

    /// <summary>The next step of a run, whichever that is.</summary>
    [DriftAction(6)]
    public bool PlayLiveEvent()
    {
        Settle();
        if (!Model.IsActive)
            Model.StartEvent(null);
        else if (Model.HasUnclaimedMilestoneRewards)
            Model.ClaimMilestoneReward(Collect);
        else if (Model.CanBuyExtraLife && Random.Next(2) == 0)
            Model.BuyExtraLife();
        else if (Model.NeedsToClaimReward)
            Model.ClaimReward(Collect);
        else if (!Model.DeckIsComplete)
            FillDeck();
        else
            FightAFew();
        return true;
    }

    [DriftAction]
    public bool AnswerSurvey()
    {
        if (CommunityNewsModel.Instance.NPSQuestion is not { } question)
            return false;

        question.Score = $"{Random.Next(question.ScaleFrom, question.ScaleTo + 1)}";
        CommunityNewsModel.Instance.MarkAsComplete(question);
        return true;
    }

    private static void Collect(List<Reward>? rewards) =>
        UserModel.Instance.GiveCardRewards(rewards ?? throw new PlayException("The server refused a claim."));

    private static void FillDeck()
    {
        DeckEditingModel.Instance.LoadLiveEventDeck();
        DeckEditingModel.Instance.AddMissingCards();
    }

    /// <summary>The victory point is the main screen's to add.</summary>
    private void FightAFew()
    {
        for (var battles = 0; battles < 3 && Model.CanStartBattle && !Model.HasUnclaimedMilestoneRewards; battles++)
        {
            var hasWon = Random.Next(3) > 0;
            Run.Play.SettleEventBattle(hasWon ? "won" : "lost");
            if (hasWon && VictoryChestModel.Instance.CanAddVictoryPoints)
                VictoryChestModel.Instance.AddVictoryPoints(1);
        }
    }
}
