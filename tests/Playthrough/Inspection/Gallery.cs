using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>Opens every popup of the game directly. The program must be started with cheats.</summary>
public static class Gallery
{
    public static IReadOnlyList<Action> InTheMenu { get; } =
    [
        () => BuyOfferConfirmationPopup.Open(ShopOffersModel.Instance.GetOffers()[0]),
        () => OpenChestPopup.ShowBuy(ShopModel.Instance.GetChestOffers()[0]),
        () => AlertPopup.Show("A word"), () => ArenaInfoPopup.Show(1), () => ArtSettingsPopup.Show(),
        () => BuyGoldPopup.Show(ShopModel.Instance.GetGoldOffers()[0]), () => BuyVIPPopup.Show(VipModel.Instance.Offers[0]),
        () => BuyMissingCurrencyPopup.Show(CurrencyType.Soft, 100_000),
        () => UICommands.ShowCardInfo(SpellType.SpawnUnit_Brute), () => ChangeLanguagePopup.Show(),
        () => ChooseAvatarPopup.Show(),
        () => ChestCommands.ClaimChest(ChestType.GoldChest), UICommands.TestGuildChest, () => Credits.Show(),
        () => EditDeckController.Show(WizardType.Paragon), () => EditNamePopup.Show(null),
        () => EnterValuePopup.Show("How many?", 3, null, null), () => GameConsolePopup.Show(), () => HelpshiftPopup.Show(),
        () => ClickDisablerPopup.Show(new SceneObject("Page").AddComponent<WebViewController>()),
        () => LevelUpPopup.Show(5), () => LiveEventPopup.Show(), () => PlayerProfilePopup.Show(false),
        RateThisAppCommands.ShowRateAppProposalPopup, () => SettingsPopup.Show(), () => UserDetailsPopup.ShowMe(),
        () => CircleMemberPopup.Show(Circle), () => CircleSignInPopup.Show(new CircleSignIn(Circle, static _ => { })),
        () => TutorialQuickTipPopup.Show(ArenaUtil.GetArenaIcon(1)!, null), UICommands.BattleEndedPopupVip,
    ];

    public static IReadOnlyList<Action> InAGuild { get; } =
    [
        () => GuildInfoPopup.Show(GuildsModel.Instance.MyGuild!), () => CreateGuildPopup.ShowInEditMode(),
        GuildCommands.ShowCreateGuildConfirmationPopup, GuildCommands.ShowSelectEmblemPopup, GuildCommands.ShowDonationInfoPopup,
        () => LocationSelectionPopup.Show(null, null, true), () => CardDonationChoosePopup.Show(),
        () => GuildInvitePopup.Show(new GuildInvite(GuildsModel.Instance.MyGuild!, "Bo"), null, null),
        () => GuildFriendlyBattlePopup.Show(null), () => GuildEventPopup.Show(GuildsModel.Instance.CurrentChest!),
    ];

    public static IReadOnlyList<Action> InABattle { get; } = [BattleWaitingToConnectPopup.Show, () => SessionEndedPopup.Show()];

    private static ICircle Circle => (ICircle)Services.SocialNetwork;
}
