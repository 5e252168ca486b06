using System.IO;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using static Gloamcraft.Game.Tests.Trial;

namespace Gloamcraft.Game.Tests;

internal static partial class Trials
{
    private static int Chests => ChestModel.Instance.BattleChestsInStock.Count(chest => chest != null);
    private static long Copies => CardModel.Instance.GetSpellDefintion(SpellType.Meteor)?.Count ?? 0;
    private static long Items => WalletModel.Instance.AllUpgradeItems.Sum(item => item.Amount);
    private static long Deals => ShopOffersModel.Instance.GetOffers().Count;
    private static LiveEventModel Event => LiveEventModel.Instance;
    private static CardInfoRenderer OpenCard => SceneObject.FindComponent<CardInfoPopup>()!.CardInfoRenderer;
    private static NGroup ChestWidget => SceneObject.FindComponent<GuildChestAnimationController>()!.MyComponent;
    private static Protocol.ClanChestInfo GuildChest => GuildsModel.Instance.CurrentChest!;

    /// <summary>Commands that ask the server to grant something.</summary>
    public static Trial[] Grants =>
    [
        Adds("GiveGold 700", 700, () => WalletModel.Instance.SoftCurrency.Amount),
        Adds("GiveGems 9000", 9000, () => WalletModel.Instance.HardCurrency.Amount),
        Adds("GiveXP 3", 3, () => UserModel.Instance.Experience), Adds("UnlockSpell Meteor", 1, () => Copies),
        Adds("UnlockAllSpells", 1, () => Copies), Adds("SuperUnlockAllSpells", 50, () => Copies),
        Adds("UpgradeItems.Give 5 Small Void", 5, () => Items), Adds("UpgradeItems.GiveAll 2", 18, () => Items),
        Says("UpgradeItems.LogInventory", "Void Small"),
        .. Each("Add{0}Chest", "Wooden Silver Gold Platinum", line => Adds(line, 1, () => Chests).After(EmptySlots)),
        Changes("ChestsReduceChestOpening 1", () => ChestModel.Instance.OpeningChest?.openingAt).After(StartOpening),
        Makes("ReduceOpeningChestTimer", () => ChestModel.Instance.HasAnyReadyChest),
        Adds("FreeGiftReduceTimer -6000", -1, () => Math.Sign(FreeGiftModel.Instance.NumStacked)),
        Makes("GiveFreeGift", () => FreeGiftModel.Instance.NumStacked > 0),
        Changes("ChestsAddVictoryChestPoints 10", () => VictoryChestModel.Instance.VictoryPoints),
        Makes("ChestsClaimVictoryChest", () => VictoryChestModel.Instance.RemainingTime > TimeSpan.Zero),
        Makes("ChestsReduceVictoryChestTimer 0", () => VictoryChestModel.Instance.RemainingTime <= TimeSpan.Zero),
        Says("ListVIPOffers", @"^\d+ days for only \d+ gems!").After(play => play.Cleared()),
        Makes("BuyVIPOffer 1", () => VipModel.Instance.IsVip),
        Adds("ReduceVipxpiryMinutes 2", -120_000, () => UserModel.Instance.UserInfo.VipExpiresAt),
        Makes("ReduceVipxpiryDays 400", () => !UserModel.Instance.UserInfo.IsVip),
        Makes("QuestsGive 101", () => QuestModel.Instance.GetActiveQuest(101) != null)
            .After(play => play.GiveQuests("103,102,104").Cleared()),
        Says("QuestsListActive", "101 "), Says("QuestsAddProgress 0 0", "greater then 0"),
        Says("QuestsComplete 7", "No quest found"),
        Changes("QuestsAddProgress 0 1", () => QuestModel.Instance.GetQuestOnSlot(0)!.Progress),
        Makes("QuestsComplete 1", () => QuestModel.Instance.GetQuestOnSlot(1)!.IsCompleted),
        Makes("QuestsCompleteAll", () => QuestModel.Instance.ActiveQuests.TrueForAll(quest => quest.IsCompleted)),
        Adds("QuestsClaimCompleted", -1, () => QuestModel.Instance.ActiveQuests.Count),
        Adds("QuestsReduceRerollTimer 5", -5000, () => QuestModel.Instance.NextRerollTimestamp),
        Changes("QuestsReduceRegenTimer 0", () => QuestModel.Instance.NextRegenTimestamp),
        Makes("QuestsRegen", () => QuestModel.Instance.ActiveQuests.Count == 3),
        Makes("AddFriend 1", () => FriendsModel.Instance.GetFriend(1) != null),
        AddsOnServer("GiveRating 30", 30, player => player.Info.rating),
        Enters("LiveEvents.StartIllusionistEvent", Protocol.LiveEventType.CardEvent).After(play => play.Cleared().Settle()),
        Enters("LiveEvents.StartClassicChallenge", Protocol.LiveEventType.ClassicChallenge),
        Adds("LiveEvents.Win", 1, () => Event.CurrentProgress).After(JoinEvent),
        Adds("LiveEvents.Fail", 1, () => Event.CurrentFails), Says("LiveEvents.LogDeck", "^---Deck---"),
        Says("LiveEvents.LogState", "(?s)LiveEventModel.*---Deck---"),
        Logs("LiveEvents.DeleteAll", "DeletingLiveEvent returned: Success"),
        Logs("LiveEvents.StartEventFromSettingsNoLogout", "CreateLiveEventForTest returned: Success"),
        Changes("LiveEvents.StartEventFromSettings", () => Play.Scene),
        Changes("Relogin", () => Play.Scene).After(play => play.Wait("MainMenu").Step(1)),
        Says("Login tester", "^Logged in as tester$"), Says("LoginAuto", "^Logged in as t-"),
    ];

    /// <summary>Commands that change only the client.</summary>
    public static Trial[] Shown =>
    [
        Adds("AddXpOnClient 2", 2, () => UserModel.Instance.Experience), Adds("GiveChest", 1, () => Chests).After(EmptySlots),
        Adds("AddStarterPack", 1, () => Deals), Adds("AddSpecialOffer", 1, () => Deals), Adds("AddArenaOffer 3", 1, () => Deals),
        Adds("AddGemsOffers", 1, () => DummyPaymentProviderZl.Instance.TokenOffers.Count),
        Delivers("SimulateOfferBoughtUnicast"), Makes("RemoveShopOffers", () => Deals == 0),
        Logs("SimulateOfferBoughtUnicast", "Not stored special offers!"),
        Says("SimulateShopOffersUnicast", "^ERROR: .*NotFound"),
        Logs("TestOfferJsonSerialization", "shop offer with deal id 77").After(WriteTestOffer)
            .After(play => play.Expect("Count from list = 1")),
        Makes("SimulateShopOffersUnicast", () => ShopOffersModel.Instance.GetOfferByDealId(77) != null),
        Changes("SetNumOfWinningStreak 1", () => RateThisAppModel.Instance.NumOfWinningStreak),
        Changes("SetLastRatedTimestamp 5", () => RateThisAppModel.Instance.LastRatedTimestamp),
        Changes("SetLastDeclineTimestamp 5", () => RateThisAppModel.Instance.DeclineTimestamp),
        Logs("LogRateAppState", "NumOfWins = 1"),
        Changes("NavigateToRateApp", () => RateThisAppModel.Instance.LastRatedTimestamp),
        Opens<RateThisAppPopup>("ShowRateAppProposalPopup"),
        Opens<LevelUpPopup>("ShowLevelUp 5"), Opens<ArenaInfoPopup>("ShowArenaInfo 1 2"),
        Opens<UserDetailsPopup>("ShowUserDetailsPopup"),
        Opens<PlayerProfilePopup>("ShowPlayerProfile"), Opens<Credits>("ShowCredits"),
        Says("CardInfoFlash", "No card info popup open!"),
        Logs("UpgradeItems.SmallUpgrade", "is not openede"), Opens<CardInfoPopup>("ShowCardInfo"),
        Opens<CardInfoPopup>("ShowCardInfo Meteor"),
        Changes("CardInfoFlash", () => SceneObject.Find("Sweep")!.Transform.GetChild(0).LocalScale)
            .After(play => play.Step(4)),
        Animates("CardInfoBuyAnimation"),
        Changes("UpgradeItems.CardInfoPopupRefresh", () => VisibleGui.TextIn(OpenCard))
            .After(_ => OpenCard.CardRarityLabel.Label!.Text = "?"),
        Makes("CardInfoDuplicatesDing 2", () => SceneObject.FindComponent<CardRendererDuplicateCount>()!.DingedAmount == 2),
        Makes("CardInfoUpgradeAnimation", () => SceneObject.FindComponent<SpellUpgradeAnimator>()!.IsAnimating).After(play =>
            play.Step(4)),
        Makes("UpgradeItems.SmallUpgrade", () => SceneObject.FindComponent<SpellUpgradeAnimator>()!.IsAnimating)
            .After(OpenOwnCard),
        Makes("ClosePopup", () => !PopupManager.Instance.IsAnyPopupOpened).After(play => play.Step(4)),
        Opens<OpenChestPopup>("TestGuildChest"),
        Makes("GiveRewards 2 1", () => PopupManager.Instance.TopPopupAddon is OrbOpeningPopup)
            .After(play => play.Cleared()),
        Opens<ClaimChestPopup>("Chest.ClaimChest GoldChest").After(play => play.Reveal()),
        Flies("ThrowGems 3").After(play => play.Reveal()), Flies("ThrowExperience"), Flies("PlayRatingReward"),
        Flies("SimulateBattleEndedAnimation"), Makes("PlayVipAnimation", () => UserModel.Instance.UserInfo.IsVip),
        Opens<SettingsPopup>("SimulateClick 0.965 0.055"),
        Changes("SimulateDrag 0.55 0.2 0.55 0.8 0.3", () => SceneObject.FindComponent<ShopGoldPackRenderer>()?.Transform.Position)
            .After(play => play.Home().Tap("Navigation/Shop").Step(3)),
        Opens<QuestProgressHint>("ShowQuestProgressHint"),
        Says("QuestsPlayNewAnimation", "^OK$").After(play => play.Home().Tap("Quests").Step(2)),
        Opens<GuildConfirmationPopup>("ShowGuildInvitationConfirmPopup"),
        Opens<GuildConfirmationPopup>("ShowCreateGuildConfirmationPopup"),
        Opens<EmblemSelectionPopup>("ShowSelectEmblemPopup"), Opens<CreateGuildPopup>("CreateGuildPopup.ShowInCreateMode"),
        Opens<CreateGuildPopup>("CreateGuildPopup.ShowInEditMode").After(play => play.Cleared().Home().FoundGuild("Testers")),
        Opens<CardDonationInfoPopup>("ShowDonationInfoPopup"),
        Makes("GuildChestState Active", () => GuildsModel.Instance.IsGuildChestInProgress)
            .After(_ => GuildCommands.GuildChestState(WidgetState.Hidden)).After(play => play.Cleared()),
        Adds("GuildChestVFX 6", 6, () => GuildChest.battleCurrency),
        Adds("AddGuildChestContributors", 1, () => GuildChest.battleCurrency),
        Makes("TestGuildChestAnimationController 0.5 2", () => VisibleGui.TextIn(ChestWidget).Contains('+'))
            .After(play => play.Tap("Guilds").Step(6)),
        Flies("ThrowVictoryPoint"),
        Makes("SimulateDonationRequested", () => CardModel.Instance.GetSpellDefintion(SpellType.Chaos_03_Fireball)?.Count == 100),
        Shows("ChallengeFriendCommands.SimulateChallengeUnicast", "*Test Rival*").After(play => play.Home()),
        .. Each("BattleEndedPopup{0}", "Vip WinLow Defeat ChestsFull", Opens<BattleEndedPopup>),
        Opens<BattleEndedPopup>("BattleEndedPopupWin true"),
        Unfinished("AddGuildTutorial", TutorialType.GuildIntroductionTutorial).After(play => play.Cleared()),
        Unfinished("CardUpgradeTutorial", TutorialType.UpgradeCardTutorial),
        Unfinished("StartTutorial EditDeckTutorial", TutorialType.EditDeckTutorial),
        Changes("Logout", () => Play.Scene), Makes("DeleteAllCameras", () => !Exists<CameraEventManager>()),
    ];

    /// <summary>Commands for an account that is in its first battle.</summary>
    public static Trial[] Beginner =>
    [
        Makes("SkipTutorialsProperly 2", () => TutorialsModel.Instance.CurrentTutorialBattleId == 2),
        Makes("SkipTutorials", () => UserModel.Instance.Level >= 7 && Play.Scene == "MainMenu"),
        Changes("DeleteUser", () => UserModel.Instance.UserId),
    ];

    private static Trial Enters(string line, Protocol.LiveEventType type) =>
        new(line, (play, _) => play.Gone("Plate").Wait("Plate").Step(2) != null && Event.EventType == type);

    private static Trial AddsOnServer(string line, int amount, Func<Server.Player, int> measure)
    {
        var before = 0;
        return new(line, (play, _) => play.ChangeOnServer(measure) == before + amount)
        {
            Before = play => before = play.ChangeOnServer(measure),
        };
    }

    private static Trial Delivers(string line)
    {
        var isDelivered = false;
        return Makes(line, () => isDelivered)
            .After(_ => ShopOffersModel.Instance.Subscribe(ShopOffersModel.SpecialOfferBought, () => isDelivered = true));
    }

    /// <summary>The line must change the state of one of the open card's animations.</summary>
    private static Trial Animates(string line) => Changes(line, () =>
        string.Join(' ', OpenCard.SceneObject.GetComponentsInChildren<StateMachine>()
            .Select(each => each.CurrentState().NameHash)))
        .After(play => play.Step(4));

    private static void OpenOwnCard(Play play)
    {
        play.Step(4).Cleared();
        var card = CardModel.Instance.GetSpellDefintion(SpellType.SpawnUnit_Brute)!;
        CardInfoPopup.ShowUpgrade(card, MainScreenController.Instance!.EditDeckButton);
        play.Step(1);
    }

    /// <summary>Writes the file of a test offer. Without an end time, the offer would disappear at once.</summary>
    private static void WriteTestOffer(Play _)
    {
        long end = Models.Game.Clock.CurrentTime + 3_600_000L;
        File.WriteAllText(
            Path.Combine(Directory.CreateDirectory("Assets").FullName, "offerJsonTest.txt"),
            $$"""{ "Offers": [{ "DealId": 77, "EndTime": {{end}} }] }""");
    }

    private static void JoinEvent(Play play)
    {
        play.Until(() => Event.EventCanStart, "its hour", 300).Step(1);
        Event.StartEvent(null);
        play.Until(() => Event.IsActive, "the event to begin");
    }

    private static Trial Flies(string line) =>
        Makes(line, Exists<FlyingCurrency>).After(play => play.Until(() => !Exists<FlyingCurrency>(), "all to land"));

    private static Trial Unfinished(string line, TutorialType type) =>
        Makes(line, () => !TutorialsModel.Instance.IsTutorialFinished(type));

    private static void EmptySlots(Play play)
    {
        play.ChangeOnServer(player => player.State.chests.RemoveAll(_ => true));
        ChestModel.Instance.AddNewChests([]);
    }

    private static void StartOpening(Play play)
    {
        ChestModel.Instance.StartOpeningChest(ChestModel.Instance.GetSlot(0)!);
        play.Until(() => ChestModel.Instance.OpeningChest != null, "the chest to begin to open").Settle();
    }
}
