using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public sealed class EveryPopupTests
{
    private static ICircle Circle => (ICircle)Services.SocialNetwork;

    private static Action[] InTheMenu =>
    [
        () => AlertPopup.Show("A word"), () => ArenaInfoPopup.Show(1), () => ArtSettingsPopup.Show(),
        () => BuyGoldPopup.Show(ShopModel.Instance.GetGoldOffers()[0]), () => BuyVIPPopup.Show(VipModel.Instance.Offers[0]),
        () => BuyMissingCurrencyPopup.Show(CurrencyType.Soft, 100_000),
        () => BuyOfferConfirmationPopup.Open(ShopOffersModel.Instance.GetOffers()[0]),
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

    private static Action[] InAGuild =>
    [
        () => GuildInfoPopup.Show(GuildsModel.Instance.MyGuild!), () => CreateGuildPopup.ShowInEditMode(),
        GuildCommands.ShowCreateGuildConfirmationPopup, GuildCommands.ShowSelectEmblemPopup, GuildCommands.ShowDonationInfoPopup,
        () => LocationSelectionPopup.Show(null, null, true), () => CardDonationChoosePopup.Show(),
        () => GuildInvitePopup.Show(new GuildInvite(GuildsModel.Instance.MyGuild!, "Bo"), null, null),
        () => GuildFriendlyBattlePopup.Show(null), () => GuildEventPopup.Show(GuildsModel.Instance.CurrentChest!),
    ];

    /// <summary>Also after another one has opened over it, which lays all of them out again.</summary>
    [Fact]
    public void On_a_narrow_screen_each_dialog_stands_whole_in_the_middle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Cheats = true, Pictures = false, Width = 1024, Height = 768 });
        var displaced = new List<string>();
        // What opens first in a run is laid out more often.
        Action[] shown =
        [
            () => BuyOfferConfirmationPopup.Open(ShopOffersModel.Instance.GetOffers()[0]),
            () => OpenChestPopup.ShowBuy(ShopModel.Instance.GetChestOffers()[0]), .. InTheMenu,
        ];
        foreach (var show in shown)
        {
            show();
            play.Until(() => PopupManager.Instance.IsAnyPopupOpened, "a popup").Step(1);
            if (PopupManager.Instance.TopPopupAddon is not { } popup)
                continue;
            AlertPopup.Show("Over it");
            play.Step(0.5);
            PopupManager.Instance.TopPopupAddon!.Close(forceClose: true);
            play.Step(0.5);
            // An arena's frame stands beside its picture.
            var frames = Sight.Seen().Where(part => part.Sprite?.SpriteName == "ui_popup" && popup is not ArenaInfoPopup);
            if (frames.MaxBy(frame => frame.Width) is { } widest)
            {
                var (left, right) = (Sight.PointIn(widest, 0, 0).x, Sight.PointIn(widest, 1, 0).x);
                if (left < -1 || right > 1025 || Math.Abs(left + right - 1024) > 16)
                    displaced.Add($"{popup.GetType().Name}: {left:0} to {right:0}");
            }
            play.Cleared();
        }
        Assert.True(displaced.Count == 0, string.Join('\n', displaced));
    });

    /// <summary>An error, or a missing text, sprite or sound, ends the run.</summary>
    [Fact]
    public void Each_popup_opens_and_no_picture_is_much_larger_than_it_is_shown() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Cheats = true, Pictures = false });
        var (opened, pictures) = (new HashSet<Type>(), new PictureUses());
        play.Framed += () =>
            opened.UnionWith(PopupManager.Instance.OpenedPopups.Select(popup => popup.GetComponent<Popup>()!.GetType()));
        void Open(Action show)
        {
            show();
            play.Until(() => PopupManager.Instance.IsAnyPopupOpened, "a popup").Step(1);
            pictures.Note();
            play.Cleared();
        }

        Array.ForEach(InTheMenu, Open);
        play.GiveRewards("Divine_11_HolySpear:2,Void_Small:3").Reveal().FoundGuild("Testers");
        Array.ForEach(InAGuild, Open);
        LiveEventModel.Instance.StartEvent(null);
        play.Until(() => LiveEventModel.Instance.IsActive, "the event to begin");
        Open(() => LiveEventScreen.Show());
        foreach (var tab in (string[])["Shop", "Guilds", "Quests", "News"])
        {
            play.Home().Tap("Navigation/" + tab).Step(2);
            pictures.Note();
        }
        play.Home().Tap("Battle").Step(2);
        pictures.Note();
        play.BattleStarted();
        pictures.Note();
        Open(BattleWaitingToConnectPopup.Show);
        Open(() => SessionEndedPopup.Show());

        var kinds = typeof(ClientProgram).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Popup)) && !type.IsAbstract);
        Assert.Equal("", string.Join(' ', kinds.Where(kind => !opened.Any(kind.IsAssignableFrom)).Select(kind => kind.Name)));
        Assert.True(!pictures.Oversized.Any(), string.Join('\n', pictures.Oversized));
    });
}
