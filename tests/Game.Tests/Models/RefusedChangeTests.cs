using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.DeckPlay;

namespace Gloamcraft.Game.Tests;

/// <summary>Lets the server refuse each change that a player can cause with a click.</summary>
public sealed class RefusedChangeTests
{
    private const string Confirm = "AlertPopup/Confirm", Event = "MainScreen/LiveEvent", EventMain = "LiveEventScreen/Page/Main";

    private static GuildsModel Guilds => GuildsModel.Instance;

    /// <summary>The requests, with the steps before the refused one and the clicks that cause it.</summary>
    private static readonly (int Code, Action<Play> Prepare, Action<Play> Click)[] Changes =
    [
        (MessageCodeZL.CLAIM_FREE_GIFT, static _ => { }, play => play.Tap("FreeGift/Gift")),
        (Handlers.ClaimVictoryChest.Code, play => play.WithAccount(player => player.State.victoryChestPoints = 10),
            play => play.Tap("VictoryChest")),
        (MessageCodeZL.OPEN_CHEST, play => play.GiveChest("Gold", "Ready"), play => play.TapSlot(0)),
        (MessageCodeZL.START_OPENING_CHEST, play => play.GiveChest("Silver"), play => play.TapSlot(1).Tap("Start unlocking")),

        (MessageCodeZL.UPGRADE_CARD, static _ => { },
            play => play.OpenEditor().OpenInfo(SpellType.Spell_Arrows).Tap(MainButton).Step(3)),
        (MessageCodeZL.SAVE_DECK, static _ => { },
            play => play.OpenEditor().Drag(InCollection(SpellType.Lightning), AtSlot(12)).Step(0.5)),

        (Handlers.BuyGold.Code, static _ => { }, play => play.EnterShop().Pick("Sack of Gold").Tap("BuyGoldPopup/Buy")),
        (MessageCodeZL.BUY_SPELL_OFFER, static _ => { },
            play => play.EnterShop().Pick("Cards/ItemRenderer000/Buy").Tap("CardInfoPopup/Buy*")),
        (MessageCodeZL.BUY_CHEST_OFFER, static _ => { }, play => play.EnterShop().Pick("Quartz Chest").Tap("Action/Open")),
        (Handlers.BuySpecialOffer.Code, static _ => { },
            play => play.EnterShop().Pick("Offers/ItemRenderer000/Buy").Tap("BuyOfferConfirmationPopup/Buy")),
        (MessageCodeZL.BUY_VIP_OFFER, static _ => { },
            play => play.EnterShop().Tap(ShopPlay.VipTab).Tap("Guest for 3 days").Tap("BuyVIPPopup/Buy")),

        (Handlers.ClaimQuest.Code, play => play.GiveQuests("101:3,305,204"),
            play => play.Tap("Navigation/Quests").Step(4).Tap("Board/Slots/ItemRenderer000")),
        (Handlers.RerollQuest.Code, play => play.Later(25),
            play => play.Tap("Navigation/Quests").Step(4).Tap("Swap a quest").Tap(Confirm).Tap("Board/Slots/ItemRenderer001")),

        (Handlers.EnterLiveEvent.Code, static _ => { }, play => play.Tap(Event).Tap("Join/Enter")),
        (Handlers.ClaimMilestoneReward.Code,
            play => play.Tap(Event).Tap("Join/Enter").Wait(EventMain).Home()
                .SettleEventBattle("won", 3).WithAccount(static _ => { }),
            play => play.Tap(Event).Step(3).Tap(VisibleGui.MiddleOf(
                SceneBehaviourProxy.FindObjectsOfType<LiveEventMilestoneRenderer>().Single(
                    bubble => bubble.Data is LiveEventsMilestoneReward { targetProgress: 3 })))),
        (Handlers.BuyLiveEventExtraLife.Code,
            play => play.WithAccount(player => player.State.liveEventState = null)
                .Tap(Event).Tap("Join/Enter").Wait(EventMain).Home().SettleEventBattle("lost", 3),
            play => play.Tap(Event).Tap("Offer/Buy")),

        (MessageCodeZL.CHANGE_AVATAR, static _ => { }, play => play.Tap("Plate").Tap("Edit").Tap("Avatars/Brute").Tap("Confirm")),

        (Handlers.JoinGuild.Code, static _ => { }, play => play.OpenGuilds().Tap("Lantern Keepers").Tap("Join")),
        (Handlers.RequestCardRequest.Code, play => play.JoinGuild(), play => play.OpenGuilds().Tap("Head/Cards").Tap("Head/Ask")
            .Tap("CardDonationChoosePopup/Archer").Tap("Request")),
        (Handlers.DonateCardRequest.Code, static _ => { }, play => play.OpenGuilds().Tap("Head/Cards").Tap("Donate")),
        (Handlers.LeaveGuild.Code, static _ => { }, play => play.OpenOwnGuild().Tap("Leave").Tap(Confirm)),
    ];

    [Fact]
    public void Refused_change_is_reported_and_the_client_agrees_with_the_server_again() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        foreach (var (code, prepare, click) in Changes)
        {
            prepare(play.Home());
            play.Home().Settle().FaultInjector.Clear();
            play.FaultInjector.Plan("world", code, FaultKind.Refuse);

            click(play);
            play.Until(() => play.FaultInjector.Steps.Contains(new ServerStep("world", code)), $"the request {code}");
            play.Until(() => Toaster.IsShowing, $"a message about the refused request {code}", seconds: 5);

            play.Home().Until(() => !LoginModel.Instance.IsOutdated, "a new login", seconds: 90).Home().TakeStock();
        }
    });
}
