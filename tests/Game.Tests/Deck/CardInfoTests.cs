using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.DeckPlay;

namespace Gloamcraft.Game.Tests;

public class CardInfoTests
{
    private const int ShopScreen = 4;

    private static WalletModel Wallet => WalletModel.Instance;

    [Fact]
    public void Upgrade_is_paid_once_and_in_gems_if_there_is_not_enough_gold() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.WithAccount(player => player.Wallet.softCurrency = 60).OpenEditor().OpenInfo(SpellType.Spell_Arrows);
        var card = Owned(SpellType.Spell_Arrows);
        var experience = UserModel.Instance.Experience;
        var step = card.NextUpgradeInfo;

        // If the popup is closed before the animation's climax, nothing is paid, and clicks work again.
        play.Tap(MainButton).Step(0.5);
        Top!.Close(forceClose: true);
        play.Step(3).OpenInfo(card.SpellType);
        Assert.Equal((0, 60), (card.Level, Wallet.SoftCurrency.Amount));

        // The second click skips to the climax. The third comes too early to start another upgrade.
        var button = VisibleGui.MiddleOf(((CardInfoPopup)Top!).UpgradeButton);
        play.Tap(button).Step(0.8).Tap(button).Step(0.1);
        Assert.Equal(1, card.Level);
        play.Tap(button).Step(5);
        Assert.Equal(
            (1, 60 - step.Gold, experience + step.XpGain),
            (card.Level, Wallet.SoftCurrency.Amount, UserModel.Instance.Experience));

        var gemsLeft = Wallet.HardCurrency.Amount - Models.Game.Settings.EconomySettings!.GoldToGems(card.GoldUpgradeCost);
        play.Wait("Content/Missing").Tap(MainButton).Step(6);
        Assert.Equal((2, 60 - step.Gold, gemsLeft), (card.Level, Wallet.SoftCurrency.Amount, Wallet.HardCurrency.Amount));

        // The back key does not interrupt an upgrade.
        play.Back().Step(0.5).OpenInfo(SpellType.SpawnUnit_Archer).Tap(MainButton).Back().Step(1.5);
        Assert.Equal(1, Owned(SpellType.SpawnUnit_Archer).SubLevel);
        Assert.Equal("1/2", play.Read("Power/Steps"));
    });

    [Fact]
    public void Gold_and_copies_that_arrive_while_a_card_is_shown_are_used() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.WithAccount(player =>
        {
            player.Wallet.softCurrency = 0;
            player.State.cards.Find(card => card.spellType == (int)SpellType.Spell_Arrows)!.count = 1;
        });
        var gems = Wallet.HardCurrency.Amount;
        play.OpenEditor().OpenInfo(SpellType.Spell_Arrows);
        Assert.False(play.CanPress(MainButton));

        CardModel.Instance.AddCardOnClient(SpellType.Spell_Arrows, 1, isNew: true);
        play.ChangeOnServer(player => player.Grant(Rewards.Cards(SpellType.Spell_Arrows, 1)));
        play.Wait("Content/Missing").ChangeOnServer(player => player.Grant(Rewards.Gold(1000)));
        play.Gone("Content/Missing").Tap(MainButton).Wait("Level 2!").Settle();

        Assert.Equal(gems, Wallet.HardCurrency.Amount);
        Assert.True(Wallet.SoftCurrency.Amount < 1000);
    });

    [Fact]
    public void Card_page_previews_a_spell_silently_and_leaves_no_objects() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.OpenEditor().Step(1);
        var before = (Platform.Scenes.Loaded.Count, Platform.Scenes.Current.Roots.Count);
        play.OpenInfo(SpellType.Spell_Arrows);
        play.Until(() => ShownBattle.Current.Simulator?.Controller.AllSpells.Count > 0, "the arrows").Step(1);
        Assert.Contains(ShownBattle.Current.Simulator!.Controller.AllCreeps, creep => creep.CurrentHealthPercent < 0.8f);
        Assert.False(BattleMaster.Instance.BattleIsInitialized);

        play.Back().Step(1);
        Assert.Equal(before, (Platform.Scenes.Loaded.Count, Platform.Scenes.Current.Roots.Count));
        Assert.DoesNotContain(play.Hear(), sound => sound.Bank == "Audio/Battle");

        // A battle that starts from here has its own views, health bars and sounds.
        play.Home().Battle().Step(3);
        Assert.Same(BattleMaster.Instance.Simulator, ShownBattle.Current.Simulator);
        Assert.Contains(play.Hear(), sound => sound.Bank == "Audio/Battle");
    });

    [Fact]
    public void Card_page_previews_a_spell_right_after_another_page_was_closed() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.OpenEditor().Step(1);
        var before = Platform.Scenes.Loaded.Count;
        foreach (var seconds in new[] { 0, 0.3, 2 })
        {
            play.OpenInfo(SpellType.Spell_Arrows).Step(seconds);
            Top!.Close(forceClose: true);
            CardInfoPopup.ShowJustLooking(
                SpellTypeUtil.GetBaseSpellDefinition(SpellType.Lightning), EditDeckController.Instance!.MyComponent);
            play.Until(() => ShownBattle.Current.Simulator?.Controller.AllSpells.Count > 0, "the lightning").Step(1);
            play.Back().Step(1);
            Assert.Equal(before, Platform.Scenes.Loaded.Count);
        }
    });

    [Fact]
    public void Preview_of_cards_that_change_the_hand_shows_a_hand() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).OpenEditor();
        Look(SpellType.Deck_DrawNextCard)
            .Until(() => Held().Count == 1, "a hand").Until(() => Held().Count == 3, "two cards more");
        play.Back().Step(1);
        Look(SpellType.Preparation).Until(
            () => Held().Any(card => card.ManaCostLabel!.Label!.Text != card.Card!.OriginalManaCost.ToString()), "a lower price");
        // After an hour's sleep, everything that was scheduled happens at once, whichever page is open by then.
        play.Step(2.5).Sleep(1);

        Play Look(SpellType type)
        {
            CardInfoPopup.ShowJustLooking(SpellTypeUtil.GetBaseSpellDefinition(type), EditDeckController.Instance!.MyComponent);
            return play.HasInfo();
        }

        static List<CardRenderer> Held() =>
            HandPlay.The<StageHand>().SceneObject.GetComponentsInChildren<CardRenderer>().FindAll(card => card.Visible);
    });

    [Fact]
    public void Card_can_be_upgraded_again_after_a_level_up_interrupted_the_animation() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        play.WithAccount(player =>
            player.Info.experience =
                player.Transaction.Mechanics.LevelSettings!.ExperienceNeededForLevelUp(player.Info.level) - 1);
        play.OpenEditor().OpenInfo(SpellType.Spell_Arrows).Tap(MainButton).Until(() => Top is LevelUpPopup, "the new level");
        for (var clicks = 0; clicks < 10 && Top is not CardInfoPopup; clicks++)
            play.Tap("700,760").Step(3);

        // A click ends the celebration, so that the next upgrade need not wait for it.
        play.Tap(MainButton).Wait("Level 3!").Step(0.5);
        play.Tap(VisibleGui.MiddleOf(((CardInfoPopup)Top!).UpgradeButton)).Step(0.5);
        Assert.False(Platform.SceneObject.FindComponent<SpellUpgradeAnimator>()!.IsAnimating);
        play.Back().Step(1).Back().Wait("MainScreen/Battle");
    });

    [Fact]
    public void Card_popup_buys_its_own_offer_once_and_a_lent_card_leads_to_the_shop() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).OpenEditor();
        var offer = ShopModel.Instance.SpellOfferInfos[0];
        var other = ShopModel.Instance.SpellOfferInfos[1];
        var card = Owned((SpellType)offer.spellType);
        var copies = card.Count;
        CardInfoPopup.ShowBuy(card, offer, Slot(0));
        ShopModel.Instance.BuySpellOffer(other);
        play.HasInfo().Step(1);
        Assert.StartsWith($"{copies}/", play.Read("Copies/Amount"));

        play.Tap(MainButton).Step(3);
        Assert.StartsWith($"{copies + offer.spellCount}/", play.Read("Copies/Amount"));
        Assert.Equal(copies + offer.spellCount, card.Count);
        Assert.False(play.CanPress(MainButton));

        // The server has another price, and refuses.
        var stale = ShopModel.Instance.SpellOfferInfos[2];
        stale.prices = new Protocol.CurrencyTransaction { softCurrency = 1 };
        play.Back().Step(0.5);
        CardInfoPopup.ShowBuy(Owned((SpellType)stale.spellType), stale, Slot(0));
        var before = play.HasInfo().Read("Copies/Amount");
        play.Tap(MainButton).Wait("The cards could not be bought*").Step(1);
        Assert.Equal(before, play.Read("Copies/Amount"));

        play.Back().Step(0.5);
        CardInfoPopup.ShowTemporaryCard(SpellDefinition.TemporaryForLiveEvent(SpellType.SpawnUnit_Vampir), Slot(0));
        play.Tap("To the shop").Until(() => Top == null, "all popups to close").Step(1);
        Assert.Equal(ShopScreen, MainMenuController.Instance!.CurrentScreenIndex);
    });

    [Theory]
    [InlineData("en_US")]
    [InlineData("vi_VN")]
    public void Texts_and_values_of_every_card_fit_at_the_first_and_last_level(string language) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Speak(language).OpenEditor();
        var content = CardInfoPopup.ShowUpgrade(Owned(SpellType.Freeze), Slot(0)).CardInfoRenderer;
        play.HasInfo();
        foreach (var type in CardData.Instance.AllSpells)
        {
            var table = Owned(type).MyUpgradeTable;
            foreach (var level in (int[])[0, table.MaxLevel - 1, table.MaxLevel])
            {
                var card = new SpellDefinition(type, level, table.MaxSubLevel(level));
                content.Data = card;
                play.Frame();
                var stats = SpellUpgradeDiff.Get(type, card.LevelInfo);
                var lines = content.SceneObject.GetComponentsInChildren<CardStatInfo>().FindAll(line => line.MyComponent.Visible);
                Assert.Equal((type, stats.UpgradDiffs.Count), (type, lines.Count));
                Assert.All(
                    stats.UpgradDiffs, stat => Assert.True(stat.Key.SpriteName() != "", $"{type}: {stat.Key} has no icon"));
                Assert.All(
                    VisibleGui.Components().Select(seen => seen.Label).OfType<UILabel>(),
                    label => Assert.False(label.LastTextDidNotFit || label.Text!.Contains('{'), $"{type}: {label.Text}"));
                Assert.Equal(!card.IsMaxedOut, play.Sees(MainButton));
            }
        }
    });
}
