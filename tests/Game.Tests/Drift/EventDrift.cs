using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>Actions for the live event and the survey.</summary>
internal sealed class EventDrift : DriftArea
{
    private static LiveEventModel Model => LiveEventModel.Instance;

    /// <summary>Waits for the next event, which the server sends within a second.</summary>
    private void Settle()
    {
        Run.Play.Step(2);
        Run.AwaitServer();
    }

    /// <summary>Does the next step of the event, whichever that is.</summary>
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

    /// <summary>The main screen adds the victory points, so this method has to do it here.</summary>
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
