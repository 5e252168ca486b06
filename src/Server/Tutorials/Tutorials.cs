using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using TutorialSettings = Gloamcraft.Battle.TutorialSettings;

namespace Gloamcraft.Server;

/// <summary>A new player's tutorials: battles in a fixed order, and steps in the menu.</summary>
[StoredAs("Tutorials")]
internal sealed class Tutorials : Feature
{
    /// <summary>The menu's tutorial steps, with the client's numbers. Steps that are missing here are never shown.</summary>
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

    /// <summary>Returns null if all battles are won.</summary>
    public static TutorialBattle? NextBattle(Player player) =>
        player.Transaction.Mechanics.TutorialSettings?.GetBattle(player.State.tutorialsProgress!.numCompletedBattles) is
        { IsRigged: false } battle ? battle : null;

    public static void Advance(Player player)
    {
        player.State.tutorialsProgress!.numCompletedBattles++;
        if (NextBattle(player) == null)
            player.State.tutorialsProgress.numCompletedBattles = TutorialSettings.FinishedAllBattles;
    }

    /// <summary>Grants the part of the reward that is not in the chest.</summary>
    public static List<Reward> GrantCurrency(Player player, TutorialReward reward) =>
        player.Grant(Rewards.Gold(reward.SoftCurrency), Rewards.Gems(reward.HardCurrency));

    /// <summary>Players who start after the tutorial battles get no steps either.</summary>
    public override void Initialize(Player player)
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

    /// <summary>Accepts the client's reports about tutorials. The server does not use them.</summary>
    internal sealed class AcceptEvent() : PlayerQuery<TutorialEventRequest, SimpleResponse>(Handlers.TutorialEvent)
    {
        protected override SimpleResponse Answer(TutorialEventRequest request, Player player, Transaction transaction) => Success;
    }
}
