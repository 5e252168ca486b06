using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using TutorialType = Gloamcraft.Models.TutorialType;

namespace Gloamcraft.Game.Tests;

internal static class TutorialPlay
{
    public const int Battles = 6, UntilAMatch = Battles + 1;

    /// <summary>The player's gems until the first quest is claimed.</summary>
    public const int FirstGems = 50;

    /// <summary>Requests that change the player's possessions or tutorial progress.</summary>
    public static readonly int[] Requests =
    [
        MessageCodeZL.FINISH_TUTORIAL_BATTLE, MessageCodeZL.FINISH_TUTORIAL_STEP, MessageCodeZL.OPEN_CHEST,
        MessageCodeZL.UPGRADE_CARD, MessageCodeZL.CHANGE_USERNAME, Handlers.ClaimQuest.Code,
    ];

    /// <summary>The steps beyond the three that every battle has. The number is that of the battles won.</summary>
    private static readonly string[] Steps =
    [
        "0 battle, continue, Welcome, apprentice! You",
        "0 battle, continue, This is your",
        "0 battle, hand drags, Drag this card",
        "0 battle, hand drags, Skeletons! Drag a",
        "1 menu, hand clicks, You won a",
        "OrbOpeningPopup, hand clicks, NComponent6D",
        "OrbOpeningPopup, PopupHolder/OrbOpeningPopup",
        "1 menu, hand clicks, ButtonZl",
        "EditDeckController, hand clicks, EditDeckCardRenderer",
        "EditDeckController, hand clicks, CardRendererInfoButton",
        "CardInfoPopup, hand clicks, ButtonZl",
        "CardInfoPopup, Close",
        "AlertPopup, Confirm",
        "3 battle, hand drags, You have mana",
        "4 menu, hand clicks, Your slots are",
        "5 menu, hand clicks, Your slots are",
        "EditNamePopup, name",
        "6 menu, Guilds, Your first quest",
        "6 menu, Continue",
        "7 battle, card",
        "6 menu, hand clicks, Quest done! Click",
        "6 menu, hand clicks, QuestProgressRenderer",
    ];

    public static PlayOptions Newcomer => new() { Pictures = false, Tutorials = true };

    /// <summary>
    /// Checks that the server has paid for each battle once: what the player owns, what is still in the chests and what upgrades
    /// have used up must equal the records' rewards and any gifts that the test has pushed.
    /// </summary>
    public static Play RewardsWerePaidOnce(this Play play)
    {
        play.Until(() => play.WinsOnServer() == Battles, "the server to hear of the last win");
        var (rating, points, gold, copies) = play.ChangeOnServer(player =>
        {
            player.Transaction.Refuse();
            player.State.chests.ForEach(chest => TutorialChests.Open(player, chest.slot));
            var cards = player.State.cards.ConvertAll(card => new SpellDefinition(card));
            int Spent(SpellDefinition card, Func<SpellUpgradeLevel, int> cost) =>
                Enumerable.Range(0, card.Level).Sum(level => cost(card.MyUpgradeTable.GetNextBigUpgrade(level)));
            return (player.Info.rating, player.State.victoryChestPoints,
                player.Wallet.softCurrency + cards.Sum(card => Spent(card, step => step.Gold)),
                string.Join(' ', cards.Select(card => card.Count + Spent(card, step => step.Cards))));
        });
        Assert.Equal((30, Battles, 100 + Battles * 70 + play.GoldPushed, "3 3 3 3 3 3 3 1 1 1"), (rating, points, gold, copies));
        return play;
    }

    /// <summary>Plays all tutorials, and checks the rewards before the first match and at the end.</summary>
    public static bool FinishTutorials(this Play play, TutorialRun tutorials, Func<string, TutorialRun.Then> atNewStep)
    {
        var isOver = tutorials.Run(step =>
        {
            if (step.StartsWith(nameof(EditNamePopup), StringComparison.Ordinal) && play.WinsOnServer() == Battles)
                play.RewardsWerePaidOnce();
            return atNewStep(step);
        });
        if (isOver)
            play.HasFinishedTutorials();
        return isOver;
    }

    public static void AreAllSteps(List<string> met)
    {
        var ofBattles = Enumerable.Range(0, Battles).SelectMany(won =>
            (string[])[$"{won} battle, card", $"{won + 1} result, continue", $"{won + 1} menu, MainScreen/Battle"]);
        Assert.Empty(Steps.Concat(ofBattles).Except(met));
    }

    /// <summary>Ends a battle at once, for tests about the steps between the battles.</summary>
    public static void WinIfFighting(this Play play)
    {
        if (BattleMaster.Instance is { IsTutorialBattle: true, State: BattleState.BattleStarted, IsPaused: false }
            && play.CanPress("Hand/Row/Card*"))
        {
            play.Win();
        }
    }

    public static int WinsOnServer(this Play play) => play.ChangeOnServer(player =>
        Tutorials.NextBattle(player) == null ? Battles : player.State.tutorialsProgress!.numCompletedBattles);

    /// <summary>
    /// Checks that no tutorial is left, that each claimed quest was paid once, and that the client has the same state as the
    /// server.
    /// </summary>
    private static void HasFinishedTutorials(this Play play)
    {
        Assert.Empty(play.Step(3).Settle().Unfinished().Except(TutorialRun.NeverTaught));
        var user = UserModel.Instance;
        var wallet = WalletModel.Instance;
        // A player who has claimed all three quests has three new ones.
        var open = QuestModel.Instance.ActiveQuests.Count;
        var claimed = open < 3 ? 3 - open : 3;
        Assert.Equal(("Merlin", FirstGems + 2 * claimed), (user.UserName, wallet.HardCurrency.Amount));
        Assert.Equal(
            play.ChangeOnServer(player => (player.Wallet.softCurrency, player.Info.rating, player.Info.experience,
                player.State.chests.Count, player.State.cards.Sum(card => card.count))),
            (wallet.SoftCurrency.Amount, user.Rating, user.Experience,
                ChestModel.Instance.NumberOfChests, CardModel.Instance.UnlockedCards.Sum(card => card.Count)));
    }

    /// <summary>Logs in again with these steps unfinished.</summary>
    public static Play RepeatTutorials(this Play play, params TutorialType[] steps)
    {
        var progress = new TutorialsProgress { numCompletedBattles = TutorialsModel.FinishedAllBattlesId };
        progress.nonCompletedSteps.AddRange(steps.Select(step => (int)step));
        play.ChangeOnServer(player => player.State.tutorialsProgress = progress);
        NavigationZL.Instance.Logout(false, false);
        return play.Gone("MainMenu").Wait("MainMenu");
    }

    public static Vector2 Fingertip(this Play play) => Target.Parse("TutorialHand/Touch").Place()!.Value;

    /// <summary>The unfinished steps in the server's list.</summary>
    public static List<TutorialType> Unfinished(this Play play) =>
        play.ChangeOnServer(player => player.State.tutorialsProgress!.nonCompletedSteps.ConvertAll(step => (TutorialType)step));
}
