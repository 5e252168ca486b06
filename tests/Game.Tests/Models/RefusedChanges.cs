using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;
using static Gloamcraft.Game.Tests.DeckPlay;

namespace Gloamcraft.Game.Tests;

/// <summary>A request that the server refuses, with the steps before it and the clicks that cause it.</summary>
internal sealed record RefusedChange(int Code, Action<Play> Prepare, Action<Play> Click)
{
    public string Server { get; init; } = "world";

    /// <summary>The message, if it is not a <see cref="Toaster">toast</see>.</summary>
    public string? Message { get; init; }

    /// <summary>What the player has typed, which remains on the screen.</summary>
    public string? Draft { get; init; }

    /// <summary>Whether the game sends the request without being asked. The player then gets no message.</summary>
    public bool IsAutomatic { get; init; }

    /// <summary>Leads back to the main screen.</summary>
    public Action<Play> Return { get; init; } = static play => play.Home();

    public RefusedChange(int code, Action<Play> click) : this(code, static _ => { }, click)
    {
    }
}

/// <summary>The requests that change something.</summary>
internal static class RefusedChanges
{
    public static readonly DateTime Monday = new(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc);

    private const string Confirm = "AlertPopup/Confirm", Event = "MainScreen/LiveEvent", EventMain = "LiveEventScreen/Page/Main";

    private const string UntilTheEnd = "The battle server stores nothing for it, so it only refuses if the battle is over.";

    private static Models.UserInfo Friend => FriendsModel.Instance.UserFriends.First();

    private static ClanMemberInfo Mate =>
        GuildsModel.Instance.Members!.First(member => member.userId != UserModel.Instance.UserId);

    /// <summary>Each area is tested in a program of its own. Within an area, the changes follow each other.</summary>
    public static readonly Dictionary<string, RefusedChange[]> Areas = new()
    {
        ["chests"] =
        [
            new(MessageCodeZL.CLAIM_FREE_GIFT, play => play.Tap("FreeGift/Gift")),
            new(Handlers.ClaimVictoryChest.Code, play => play.WithAccount(player => player.State.victoryChestPoints = 10),
                play => play.Tap("VictoryChest")),
            new(MessageCodeZL.OPEN_CHEST, play => play.GiveChest("Gold", "Ready"), play => play.TapSlot(0)),
            new(MessageCodeZL.START_OPENING_CHEST, play => play.GiveChest("Silver"),
                play => play.TapSlot(1).Tap("Start unlocking")),
        ],
        ["shop"] =
        [
            new(Handlers.BuyGold.Code, play => play.EnterShop().Pick("Sack of Gold").Tap("BuyGoldPopup/Buy")),
            new(MessageCodeZL.BUY_SPELL_OFFER,
                play => play.EnterShop().Pick("Cards/ItemRenderer000/Buy").Tap("CardInfoPopup/Buy*")),
            new(MessageCodeZL.BUY_CHEST_OFFER, play => play.EnterShop().Pick("Quartz Chest").Tap("Action/Open")),
            new(Handlers.BuySpecialOffer.Code,
                play => play.EnterShop().Pick("Offers/ItemRenderer000/Buy").Tap("BuyOfferConfirmationPopup/Buy")),
            new(MessageCodeZL.BUY_VIP_OFFER,
                play => play.EnterShop().Tap(ShopPlay.VipTab).Tap("Guest for 3 days").Tap("BuyVIPPopup/Buy")),
        ],
        ["cards and profile"] =
        [
            new(MessageCodeZL.UPGRADE_CARD, play => play.OpenEditor().OpenInfo(SpellType.Spell_Arrows).Tap(MainButton)),
            new(MessageCodeZL.SAVE_DECK, play => play.OpenEditor().Drag(InCollection(SpellType.Lightning), AtSlot(12))),
            new(MessageCodeZL.CHANGE_AVATAR, play => play.Tap("Plate").Tap("Edit").Tap("Avatars/Brute").Tap("Confirm")),
            new(MessageCodeZL.CHANGE_USERNAME,
                play => play.Tap("Plate").Tap("Edit").Tap("Rename").Type("Bob").Tap("Confirm"))
            {
                Message = "The name could not be saved*",
                Draft = "ApprenticeBob",
            },
            new(Handlers.ClaimCreditsEasterEgg.Code, play =>
            {
                var name = NLocalization.Get("credits_easter_egg_name");
                Credits.Show();
                play.Until(() => play.CanPress(name), "the hidden name", seconds: 200).Tap(name);
            }),
        ],
        ["quests"] =
        [
            new(Handlers.ClaimQuest.Code, play => play.GiveQuests("101:3,305,204"),
                play => play.Tap("Navigation/Quests").Step(4).Tap("Board/Slots/ItemRenderer000")),
            new(Handlers.RerollQuest.Code, play => play.Later(25),
                play => play.Tap("Navigation/Quests").Step(4).Tap("Swap a quest").Tap(Confirm)
                    .Tap("Board/Slots/ItemRenderer001")),
            new(Handlers.ClientSideQuestUpdate.Code, play => play.GiveQuests("111,305,204").Fought(1),
                play => play.Tap("Plate").Wheel("700,500", -30).Tap("Head/Play"))
            {
                IsAutomatic = true,
                Return = play => play.Tap("Leave"),
            },
        ],
        ["events"] =
        [
            new(Handlers.EnterLiveEvent.Code, play => play.Tap(Event).Tap("Join/Enter")),
            new(Handlers.FindLiveEventBattle.Code, play => play.Tap(Event).Tap("Join/Enter").Wait(EventMain),
                play => play.Expect("No battle was found").Tap(Event).Tap(EventMain)),
            new(Handlers.ClaimMilestoneReward.Code, play => play.SettleEventBattle("won", 3).WithAccount(static _ => { }),
                play => play.Tap(Event).Step(3).Tap(VisibleGui.MiddleOf(
                    SceneBehaviourProxy.FindObjectsOfType<LiveEventMilestoneRenderer>().Single(
                        bubble => bubble.Data is LiveEventsMilestoneReward { targetProgress: 3 })))),
            new(Handlers.BuyLiveEventExtraLife.Code,
                play => play.WithAccount(player => player.State.liveEventState = null)
                    .Tap(Event).Tap("Join/Enter").Wait(EventMain).Home().SettleEventBattle("lost", 3),
                play => play.Tap(Event).Tap("Offer/Buy")),
            new(Handlers.ClaimLiveEvent.Code, play => play.Tap(Event).Tap("No, thanks").Wait("Main/Claim"),
                play => play.Tap(Event).Tap(EventMain)),
        ],
        ["card event"] =
        [
            new(Handlers.SaveLiveEventDeckHandler.Code,
                play => play.JumpTo("Friday").Tap(Event).Tap("Join/Enter").Tap("Create deck").Tap("Fill the deck").Step(1),
                play => play.Tap(Event).Tap("Edit deck")
                    .Until(() => Top is EditDeckController { PopupIsShown: true }, "the editor")
                    .Drag(InCollection(SpellType.Lightning), AtSlot(12))),
        ],
        ["guests of guilds"] =
        [
            new(Handlers.BookmarkGuild.Code, play => play.OpenGuilds().Tap("Lantern Keepers").Tap("Mark")),
            new(Handlers.UnbookmarkGuild.Code, play => play.OpenGuilds().Tap("Lantern Keepers").Tap("Mark"),
                play => play.OpenGuilds().Tap("Lantern Keepers").Tap("Mark")),
            new(Handlers.RequestToJoinGuild.Code, play => play.OpenGuilds().Pick("Midnight Circle").Tap("Join")),
            new(Handlers.RespondToGuildInvite.Code, play => play.Invited("Ember Court"),
                play => play.OpenGuilds().Tap("View").Tap("See invitation").Tap("Decline")),
            new(Handlers.CreateGuild.Code,
                play => play.OpenForm().Tap("Form/Name").Type("Owls").Tap("Form/Description").Type("Hoot")
                    .Tap("Found/Button").Tap("GuildConfirmationPopup/Found/Button")),
            new(Handlers.JoinGuild.Code, play => play.OpenGuilds().Tap("Lantern Keepers").Tap("Join")),
        ],
        ["members of guilds"] =
        [
            new(Handlers.RequestCardRequest.Code, play => play.JoinGuild(), play => play.OpenGuilds().Tap("Head/Cards")
                .Tap("Head/Ask").Tap("CardDonationChoosePopup/Archer").Tap("Request")),
            new(Handlers.DonateCardRequest.Code, play => play.OpenGuilds().Tap("Head/Cards").Tap("Donate")),
            new(Handlers.CreateGuildFriendlyBattleRequest.Code, play => play.OpenGuilds().Tap("Desk/Challenge").Tap("Send")),
            new(Handlers.ClaimGuildChest.Code, play => play.Later(7 * 24),
                play => play.OpenGuilds().Tap("Right/Chest").Tap("Treasure")),
            new(HandlerCodeChat.SEND_MESSAGE, play => play.OpenGuilds().Say("Hello"))
            {
                Server = "chat",
                Draft = "Hello",
                Return = play => play.Wait("Desk/Hello").Home(),
            },
            new(Handlers.LeaveGuild.Code, play => play.OpenOwnGuild().Tap("Leave").Tap(Confirm)),
        ],
        ["leaders of guilds"] =
        [
            new(Handlers.EditGuild.Code, play => play.FoundGuild("Owls", ClanType.PrivateClan).Mates(1).Applicants(1),
                play => play.OpenOwnGuild().Tap("Buttons/ItemRenderer000").Tap("Mark").Tap("Type/Down").Tap("Save")),
            new(Handlers.SetNewRole.Code, play => play.OpenMembers().Manage(2, "Promote")),
            new(Handlers.RespondToJoinRequest.Code, play => play.OpenMembers().Tap("Accept"))
            {
                Return = play => play.Wait("Hopeful 1"),
            },
            new(Handlers.CancelGuildFriendlyBattleRequest.Code,
                play => play.OpenGuilds().Tap("Desk/Challenge").Tap("Send").Tap("Withdraw"))
            {
                Return = play => play.Tap("Withdraw").Gone("Withdraw"),
            },
            new(Handlers.AcceptGuildFriendlyBattleRequest.Code,
                _ => GuildsModel.Instance.AcceptClanFriendlyBattle(Mate.userInfo!)),
        ],
        ["friends"] =
        [
            new(Handlers.InviteUserToGuild.Code, play => play.JoinGuild().Befriend(), play =>
            {
                UserDetailsPopup.Show(Friend, null, false);
                play.Wheel("700,600", -6).Tap("Invite");
            }),
            new(Handlers.ChallengeFriend.Code, play => play.Befriend(), play => play.PressChallenge(Friend.UserId)),
            new(Handlers.ChallengeFriendReaction.Code, play => play.Challenged("Cy").Tap("Accept"))
            {
                Message = "The challenge was called off.",
            },
        ],
        ["battles"] =
        [
            new(MessageCodeZL.FIND_BATTLE, play => play.Expect("No battle was found").Tap("Battle")),
            new(Handlers.Surrender.Code, play =>
            {
                play.Tap("Battle").BattleStarted().Step(5);
                BattleMaster.Instance.Surrender();
            })
            {
                Server = "battles",
                Return = play =>
                {
                    BattleMaster.Instance.Surrender();
                    play.LeaveThrough("Defeat");
                },
            },
        ],
    };

    /// <summary>Requests whose refusal leaves nothing wrong on the screen, and why.</summary>
    public static readonly Dictionary<int, string> Harmless = new()
    {
        [HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER] = "The title screen reports it.",
        [HandlerCode.LINK_REQUEST] = "The dialog for signing in reports it.",
        [HandlerCode.UNLINK_REQUEST] = "The dialog for signing in reports it.",
        [HandlerCodeChat.CHAT_LOGIN] = "The chat connects again by itself.",
        [Handlers.SuicideUser.Code] = "Only the console sends it.",
        [Handlers.SavePrototypeState.Code] = "Only the console sends it.",
        [MessageCodeZL.SKIP_TUTORIAL] = "Only the console sends it.",
        [MessageCodeZL.FINISH_TUTORIAL_BATTLE] = "A new login corrects it: see TutorialConnectionLossTests.",

        [MessageCodeZL.BATTLE_SERVER_LOGIN] = "The client tries again, and then tells the player.",
        [MessageCodeZL.SUBSCRIBE_TO_BATTLE] = UntilTheEnd,
        [MessageCodeZL.FINISH_BATTLE] = UntilTheEnd,
        [MessageCodeZL.SCHEDULE_BATTLE_ACTION] = "It is sent again until a tick contains it.",
        [MessageCodeZL.ACK_TICK] = "Each tick has its own.",
        [MessageCodeZL.SAVE_TICK_HASH] = "It only compares states.",

        [MessageCodeZL.CARD_SEEN] = "The mark returns with the next login.",
        [Handlers.QuestSeen.Code] = "The mark returns with the next login.",
        [MessageCodeZL.FINISH_TUTORIAL_STEP] = "The hint returns with the next login.",
        [Handlers.ClearGuildJoinRequest.Code] = "The notice returns with the next login.",
        [MessageCodeZL.FORWARD_USER_ACTION_POSTMAN] = "The message returns with the next login.",
        [MessageCodeZL.CHANGE_LANGUAGE] = "The language belongs to the device, which tells the server again at the next login.",
        [HandlerCode.UPDATE_DEVICE_TOKEN] = "It is sent again at each login.",

        [Handlers.SetUsersAvailability.Code] = "It is sent again until the server accepts it.",
        [Handlers.RegenQuests.Code] = "It is sent again until the server accepts it.",
        [MessageCodeZL.REFRESH_SPELL_OFFERS] = "It is sent again until the server accepts it.",
        [MessageCodeZL.RECONNECT_TO_BATTLE] = "The player is told, and can go on.",
        [MessageCodeZL.GET_APPRENTICE] = "The client then chooses the opponent itself.",
        [MessageCodeZL.BATTLE_CANCEL] = "The search goes on, and can be cancelled again.",
        [Handlers.CancelChallenge.Code] = "The search goes on, and can be cancelled again.",
    };

    /// <summary>Makes a computer player the friend of the player. The client forgets this with each login.</summary>
    private static Play Befriend(this Play play)
    {
        var friend = play.ChangeOnServer(player => ComputerPlayers.Ids(player.Transaction)[^1]);
        play.Server.Befriend(UserModel.Instance.UserId, friend);
        play.WithAccount(static _ => { });
        FriendsModel.Instance.AddUserFriends([friend]);
        return play.Until(() => FriendsModel.Instance.UserFriends.Count > 0, "the friend");
    }
}
