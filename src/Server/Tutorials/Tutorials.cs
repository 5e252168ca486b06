using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using TutorialSettings = Gloamcraft.Battle.TutorialSettings;

namespace Gloamcraft.Server;

/// <summary>A new player's way: the tutorial battles in their order, and the steps that the menu has to teach.</summary>
internal sealed class Tutorials : Feature
{
    /// <summary>By the client's numbers. A step that is not listed never shows.</summary>
    private enum Step
    {
        RevealCard = 2,
        UpgradeCard = 9,
        OpenFirstChest = 12,
        ChooseName = 13,
        FreeChestSlot = 15,
        FreeLastChestSlot = 16,
        MeetQuests = 18,
        ClaimQuest = 19,
        MeetGuilds = 21,
        FindDeckEditor = 22,
        FullDeck = 23,
    }

    /// <summary>None when all are won.</summary>
    public static TutorialBattle? NextBattle(Player player) =>
        player.Transaction.Mechanics.TutorialSettings?.GetBattle(player.State.tutorialsProgress!.numCompletedBattles) is
        { IsRigged: false } battle ? battle : null;

    public static void Advance(Player player)
    {
        player.State.tutorialsProgress!.numCompletedBattles++;
        if (NextBattle(player) == null)
            player.State.tutorialsProgress.numCompletedBattles = TutorialSettings.FinishedAllBattles;
    }

    /// <summary>What a win pays at once.</summary>
    public static List<Reward> PayPurse(Player player, TutorialReward reward) =>
        player.Grant(Rewards.Gold(reward.SoftCurrency), Rewards.Gems(reward.HardCurrency));

    /// <summary>Who is past the battles already is taught nothing.</summary>
    public override void Welcome(Player player)
    {
        var progress = player.State.tutorialsProgress!;
        if (NextBattle(player) == null)
            progress.numCompletedBattles = TutorialSettings.FinishedAllBattles;
        else
            progress.nonCompletedSteps.AddRange(Array.ConvertAll(Enum.GetValues<Step>(), step => (int)step));
    }

    internal sealed class FinishStep()
        : PlayerOperation<FinishTutorialStepRequest, SimpleResponse>(Handlers.FinishTutorialStep)
    {
        protected override SimpleResponse Answer(FinishTutorialStepRequest request, Player player, Transaction transaction)
        {
            player.State.tutorialsProgress!.nonCompletedSteps.RemoveAll(request.stepsFinished.Contains);
            return Success;
        }
    }

    /// <summary>Nobody here counts them.</summary>
    internal sealed class HearEvent() : PlayerOperation<TutorialEventRequest, SimpleResponse>(Handlers.TutorialEvent)
    {
        protected override SimpleResponse Answer(TutorialEventRequest request, Player player, Transaction transaction) => Success;
    }
}
