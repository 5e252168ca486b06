using Gloamcraft.Battle;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

public class LaterLessonsTests
{
    [Fact]
    public void Guild_introduction_is_shown_once() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new() { Pictures = false, Width = 1024, Height = 768 }).Wait("MainMenu")
            .RepeatTutorials(TutorialType.GuildIntroductionTutorial);
        play.Tap("Guilds").Wait("*from level 3*").Tap("Home").Tap("Guilds").Wait("*from level 4*").Step(1);
        Assert.Empty(LayoutFaults.Find());
        Assert.Equal((false, true), (play.Sees("Guilds/Content"), play.Sees("Wallet/Gold")));
        play.Tap("GuildIntroduction").Wait("Guilds/Content").Step(1).Tap("Home").Tap("Guilds").Step(1);
        Assert.False(play.Sees("GuildIntroduction"));
        Assert.DoesNotContain(TutorialType.GuildIntroductionTutorial, play.Unfinished());
    });

    [Fact]
    public void First_quest_is_introduced_and_the_tutorial_leads_to_its_reward() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new() { Pictures = false }).Wait("MainMenu")
            .RepeatTutorials(TutorialType.QuestIntroduction, TutorialType.QuestClaim);
        play.Wait("*first quest*").Step(1);
        var beginner = new SimulatedBeginner(play);
        play.Learn(beginner, () => BattleMaster.Instance.BattleHasStarted);
        play.Learn(beginner, () => play.Sees("TutorialHand/Touch")).Step(1);
        Assert.False(play.CanPress("MainScreen/Battle"));

        beginner.Act();
        play.Wait("TutorialHand/Touch").Step(1);
        MainMenuController.Instance!.ReturnToMainScreen();
        var gems = WalletModel.Instance.HardCurrency.Amount;
        play.Learn(beginner, () => WalletModel.Instance.HardCurrency.Amount > gems).Reveal().Tap("Home").Tap("MainScreen/Battle");
        // The chest slots are full if the quest has taken many battles.
        play.Step(1).Maybe("Fight anyway").BattleStarted();
        Assert.Equal([TutorialType.CreditsEE], play.Unfinished());
    });

    /// <summary>The hand can show only cards of the deck, so the text about "this card" must not appear without it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Upgrade_is_explained_only_beside_a_card_of_the_deck(bool isInDeck) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.WithAccount(player =>
        {
            player.Wallet.softCurrency = 100000;
            var deck = player.Info.activeWizard!.cards.ConvertAll(card => card.spellType);
            foreach (var card in player.State.cards)
            {
                var isReady = deck.Contains(card.spellType) == isInDeck;
                card.level = isReady ? 0 : SpellTypeUtil.UpgradeTable((SpellType)card.spellType)!.MaxLevel;
                card.count = 100;
            }
        });
        play.RepeatTutorials(TutorialType.UpgradeCardTutorial).OpenEditor().Until(
            () => UpgradeCardTutorial.IsUpgradingCard, "the tutorial").Step(1);
        Assert.Equal((isInDeck, isInDeck), (play.Sees("This card can grow*"), play.Sees("TutorialHand/Touch")));
    });
}
