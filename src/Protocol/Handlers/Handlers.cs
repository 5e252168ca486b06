namespace Gloamcraft.Protocol;

/// <summary>All requests of clients and messages of servers, with their codes, servers and message types.</summary>
public static class Handlers
{
    public static readonly HandlerDefinition<SavePrototypeStateRequest, SimpleResponse> SavePrototypeState =
        new(75, ServerType.Gameworld);
    public static readonly UnicastDefinition<LiveEventState> LiveEventBroadcast = new(86, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, SimpleResponse> EnterLiveEvent = new(79, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, LiveEventClaimResponse> ClaimMilestoneReward =
        new(82, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, LiveEventClaimResponse> ClaimLiveEvent =
        new(81, ServerType.Gameworld);
    public static readonly HandlerDefinition<FindBattleRequest, FindBattleResponse> FindLiveEventBattle =
        new(80, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, SimpleResponse> BuyLiveEventExtraLife = new(83, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, SimpleResponse> DeleteLiveEventsForTest =
        new(85, ServerType.Gameworld);
    public static readonly HandlerDefinition<LiveEventSettings, SimpleResponse> CreateLiveEventForTest =
        new(84, ServerType.Gameworld);
    public static readonly HandlerDefinition<SaveDeckRequest, SimpleResponse> SaveLiveEventDeckHandler =
        new(87, ServerType.Gameworld);
    public static readonly HandlerDefinition<ChallengeFriendRequest, ChallengeFriendResponse> ChallengeFriend =
        new(51, ServerType.Gameworld);
    public static readonly HandlerDefinition<ChallengeReactionRequest, SimpleResponse> ChallengeFriendReaction =
        new(49, ServerType.Gameworld);
    public static readonly UnicastDefinition<ChallengeNotification> ChallengeNotification = new(996, ServerType.Gameworld);
    public static readonly UnicastDefinition<ChallengeReactionNotification> ChallengeReactionNotification =
        new(995, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, SimpleResponse> CancelChallenge = new(50, ServerType.Gameworld);
    public static readonly UnicastDefinition<CancelChallengeNotification> CancelChallengeNotification =
        new(994, ServerType.Gameworld);
    /// <summary>Sent before the session ends, because the player has logged in on another device or in another window.</summary>
    public static readonly UnicastDefinition<SimpleRequest> LoggedInElsewhere = new(997, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, SimpleResponse> SuicideUser = new(902, ServerType.Gameworld);
    public static readonly UnicastDefinition<QuestState> QuestStateUpdate = new(58, ServerType.Gameworld);
    public static readonly HandlerDefinition<RerollQuestRequest, RerollQuestResponse> RerollQuest = new(56, ServerType.Gameworld);
    public static readonly HandlerDefinition<ClaimQuestRequest, ClaimQuestResponse> ClaimQuest = new(57, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, SimpleResponse> QuestSeen = new(59, ServerType.Gameworld);
    public static readonly HandlerDefinition<UpdateQuestProgressRequest, SimpleResponse> ClientSideQuestUpdate =
        new(60, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, RegenQuestResponse> RegenQuests = new(61, ServerType.Gameworld);
    public static readonly HandlerDefinition<GetUsersAvailabilityRequest, GetUsersAvailabilityResponse> GetUsersAvailability =
        new(52, ServerType.Gameworld);
    public static readonly HandlerDefinition<SetUsersAvailabilityRequest, SimpleResponse> SetUsersAvailability =
        new(55, ServerType.Gameworld);
    public static readonly HandlerDefinition<BuyGoldRequest, BuyGoldResponse> BuyGold = new(74, ServerType.Gameworld);
    public static readonly HandlerDefinition<CreateClanRequest, CreateClanResponse> CreateGuild = new(13, ServerType.Gameworld);
    public static readonly HandlerDefinition<LeaveClanRequest, SimpleResponse> LeaveGuild = new(14, ServerType.Gameworld);
    public static readonly HandlerDefinition<RespondToClanInviteRequest, JoinClanResponse> RespondToGuildInvite =
        new(21, ServerType.Gameworld);
    public static readonly HandlerDefinition<JoinClanRequest, JoinClanResponse> JoinGuild = new(16, ServerType.Gameworld);
    public static readonly HandlerDefinition<RequestToJoinClan, SimpleResponse> RequestToJoinGuild =
        new(18, ServerType.Gameworld);
    public static readonly HandlerDefinition<SetMemberRoleRequest, SetMemberRoleResponse> SetNewRole =
        new(17, ServerType.Gameworld);
    public static readonly HandlerDefinition<GetClanInfoRequest, GetClanInfoResponse> GetGuildInfo =
        new(23, ServerType.Gameworld);
    public static readonly HandlerDefinition<ProcessJoinRequest, SimpleResponse> RespondToJoinRequest =
        new(25, ServerType.Gameworld);
    public static readonly HandlerDefinition<GetClanLeaderboardsRequest, GetClanLeaderboardsResponse> GetGuildsLeaderboard =
        new(32, ServerType.Gameworld);
    public static readonly HandlerDefinition<CreateClanFriendlyBattleRequest, SimpleResponse> CreateGuildFriendlyBattleRequest =
        new(35, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, SimpleResponse> CancelGuildFriendlyBattleRequest =
        new(37, ServerType.Gameworld);
    public static readonly HandlerDefinition<AcceptFriendlyBattleRequest, SimpleResponse> AcceptGuildFriendlyBattleRequest =
        new(38, ServerType.Gameworld);
    public static readonly HandlerDefinition<RequestCardRequest, SimpleResponse> RequestCardRequest =
        new(26, ServerType.Gameworld);
    public static readonly HandlerDefinition<DonateCardRequest, SimpleResponse> DonateCardRequest = new(30, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, SimpleResponse> SeenCardDonationRequest =
        new(31, ServerType.Gameworld);
    public static readonly HandlerDefinition<BookmarkClanRequest, SimpleResponse> BookmarkGuild = new(63, ServerType.Gameworld);
    public static readonly HandlerDefinition<UnbookmarkClanRequest, SimpleResponse> UnbookmarkGuild =
        new(64, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, GetBookmarksResponse> GetBookmarkedGuilds =
        new(65, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, GetRecommendedClansResponse> GetRecommendedGuilds =
        new(66, ServerType.Gameworld);
    public static readonly HandlerDefinition<ClearClanJoinRequest, SimpleResponse> ClearGuildJoinRequest =
        new(62, ServerType.Gameworld);
    public static readonly HandlerDefinition<InviteToClanRequest, SimpleResponse> InviteUserToGuild =
        new(19, ServerType.Gameworld);
    public static readonly HandlerDefinition<SearchClansClientRequest, SearchClansResponse> SearchGuilds =
        new(15, ServerType.Gameworld);
    public static readonly HandlerDefinition<EditClanRequest, SimpleResponse> EditGuild = new(67, ServerType.Gameworld);
    public static readonly HandlerDefinition<GetUserProfileRequest, GetUserProfileResponse> GetUserProfile =
        new(68, ServerType.Gameworld);
    public static readonly UnicastDefinition<UserClanJoinRequestInfo> UserGuildJoinRequestInfo = new(70, ServerType.Gameworld);
    public static readonly UnicastDefinition<ClanInvite> GuildInvite = new(71, ServerType.Gameworld);
    public static readonly HandlerDefinition<SimpleRequest, ClaimClanChestResponse> ClaimGuildChest =
        new(69, ServerType.Gameworld);
    public static readonly HandlerDefinition<ClaimVictoryChestRequest, ClaimVictoryChestResponse> ClaimVictoryChest =
        new(73, ServerType.Gameworld);
    public static readonly UnicastDefinition<PaymentOffer> PaymentOfferBroadcast = new(76, ServerType.Gameworld);
    public static readonly UnicastDefinition<PaymentRewards> PaymenOfferBoughtBroadcast = new(77, ServerType.Gameworld);
    public static readonly HandlerDefinition<BuySpecialOfferRequest, SimpleResponse> BuySpecialOffer =
        new(78, ServerType.Gameworld);
    public static readonly HandlerDefinition<ClaimCreditsEasterEggRequest, SimpleResponse> ClaimCreditsEasterEgg =
        new(46, ServerType.Gameworld);

    public static readonly HandlerDefinition<GetUserIdsRequest, GetUserIdsResponse> GetUserIds =
        new(HandlerCode.GET_USER_IDS, ServerType.Gameworld);
    public static readonly HandlerDefinition<SaveDeckRequest, SimpleResponse> SaveDeck =
        new(MessageCodeZL.SAVE_DECK, ServerType.Gameworld);
    public static readonly HandlerDefinition<CardSeenRequest, SimpleResponse> CardSeen =
        new(MessageCodeZL.CARD_SEEN, ServerType.Gameworld);
    public static readonly HandlerDefinition<UpgradeCardRequest, UpgradeCardResponse> UpgradeCard =
        new(MessageCodeZL.UPGRADE_CARD, ServerType.Gameworld);
    public static readonly HandlerDefinition<FindBattleRequest, FindBattleResponse> FindBattle =
        new(MessageCodeZL.FIND_BATTLE, ServerType.Gameworld);
    public static readonly HandlerDefinition<GetApprenticeRequest, GetApprenticeResponse> GetApprentice =
        new(MessageCodeZL.GET_APPRENTICE, ServerType.Gameworld);
    public static readonly HandlerDefinition<ReconnectToBattleRequest, SimpleResponse> ReconnectToBattle =
        new(MessageCodeZL.RECONNECT_TO_BATTLE, ServerType.Gameworld);
    public static readonly HandlerDefinition<CancelBattleRequest, SimpleResponse> CancelBattle =
        new(MessageCodeZL.BATTLE_CANCEL, ServerType.Gameworld);
    public static readonly HandlerDefinition<OpenChestRequest, OpenChestResponse> OpenChest =
        new(MessageCodeZL.OPEN_CHEST, ServerType.Gameworld);
    public static readonly HandlerDefinition<StartOpeningChestRequest, StartOpeningChestResponse> StartOpeningChest =
        new(MessageCodeZL.START_OPENING_CHEST, ServerType.Gameworld);
    public static readonly HandlerDefinition<ClaimFreeRewardRequest, ClaimFreeRewardResponse> ClaimFreeGift =
        new(MessageCodeZL.CLAIM_FREE_GIFT, ServerType.Gameworld);
    public static readonly HandlerDefinition<BuyChestRequest, BuyChestResponse> BuyChestOffer =
        new(MessageCodeZL.BUY_CHEST_OFFER, ServerType.Gameworld);
    public static readonly HandlerDefinition<BuySpellOfferRequest, BuySpellOfferResponse> BuySpellOffer =
        new(MessageCodeZL.BUY_SPELL_OFFER, ServerType.Gameworld);
    public static readonly HandlerDefinition<RefreshShopOffersRequest, RefreshShopOffersResponse> RefreshSpellOffers =
        new(MessageCodeZL.REFRESH_SPELL_OFFERS, ServerType.Gameworld);
    public static readonly HandlerDefinition<BuyVipRequest, BuyVipResponse> BuyVipOffer =
        new(MessageCodeZL.BUY_VIP_OFFER, ServerType.Gameworld);
    public static readonly HandlerDefinition<GetPlayerLeaderboardsRequest, GetPlayerLeaderboardsResponse> GetPlayerLeaderboards =
        new(MessageCodeZL.GET_PLAYER_LEADERBOARDS, ServerType.Gameworld);
    public static readonly HandlerDefinition<GetUserInfoRequest, GetUserInfoResponse> GetUserInfo =
        new(MessageCodeZL.GET_USER_INFO, ServerType.Gameworld);
    public static readonly HandlerDefinition<GetBattleHistoryRequest, GetBattleHistoryResponse> GetBattleHistory =
        new(MessageCodeZL.GET_BATTLE_HISTORY, ServerType.Gameworld);
    public static readonly HandlerDefinition<GetReplayRequest, GetReplayResponse> GetMatchReplay =
        new(MessageCodeZL.GET_MATCH_REPLAY, ServerType.Gameworld);
    public static readonly HandlerDefinition<ChangeUsernameRequest, ChangeUsernameResponse> ChangeUsername =
        new(MessageCodeZL.CHANGE_USERNAME, ServerType.Gameworld);
    public static readonly HandlerDefinition<ChangeLanguageRequest, SimpleResponse> ChangeLanguage =
        new(MessageCodeZL.CHANGE_LANGUAGE, ServerType.Gameworld);
    public static readonly HandlerDefinition<ChangeAvatarRequest, SimpleResponse> ChangeAvatar =
        new(MessageCodeZL.CHANGE_AVATAR, ServerType.Gameworld);
    public static readonly HandlerDefinition<FinishTutorialStepRequest, SimpleResponse> FinishTutorialStep =
        new(MessageCodeZL.FINISH_TUTORIAL_STEP, ServerType.Gameworld);
    public static readonly HandlerDefinition<FinishTutorialBattleRequest, FinishTutorialBattleResponse> FinishTutorialBattle =
        new(MessageCodeZL.FINISH_TUTORIAL_BATTLE, ServerType.Gameworld);
    public static readonly HandlerDefinition<SkipTutorialsRequest, SkipTutorialResponse> SkipTutorial =
        new(MessageCodeZL.SKIP_TUTORIAL, ServerType.Gameworld);
    public static readonly HandlerDefinition<TutorialEventRequest, SimpleResponse> TutorialEvent =
        new(MessageCodeZL.TUTORIAL_EVENT, ServerType.Gameworld);
    public static readonly HandlerDefinition<PostmanForwardUserActionRequest, StringMessage> ForwardUserAction =
        new(MessageCodeZL.FORWARD_USER_ACTION_POSTMAN, ServerType.Gameworld);
    public static readonly HandlerDefinition<GiveMeOrbsRequest, GiveMeOrbsResponse> GiveMeFreeOrbs =
        new(MessageCodeZL.GIVE_ME_FREE_ORBS, ServerType.Gameworld);
    public static readonly HandlerDefinition<GiveMeSpellRequest, GiveMeSpellResponse> GiveMeSpell =
        new(MessageCodeZL.GIVE_ME_SPELL_EXPLOIT, ServerType.Gameworld);
    public static readonly HandlerDefinition<CurrencyTransaction, ProcessTransactionResponse> ProcessTransaction =
        new(MessageCodeZL.PROCESS_TRANSACTION, ServerType.Gameworld);

    // Operations of the battle server.
    public static readonly HandlerDefinition<BattleServerLoginRequest, BattleServerLoginResponse> BattleServerLogin =
        new(MessageCodeZL.BATTLE_SERVER_LOGIN, ServerTypeZL.WizardBattleServer);
    public static readonly HandlerDefinition<BattleLoadedRequest, BattleLoadedResponse> SubscribeToBattle =
        new(MessageCodeZL.SUBSCRIBE_TO_BATTLE, ServerTypeZL.WizardBattleServer);
    public static readonly HandlerDefinition<ScheduleBattleActionRequest, ScheduleBattleActionResponse> ScheduleBattleAction =
        new(MessageCodeZL.SCHEDULE_BATTLE_ACTION, ServerTypeZL.WizardBattleServer);
    public static readonly HandlerDefinition<LastTickAckRequest, SimpleResponse> AcknowledgeTick =
        new(MessageCodeZL.ACK_TICK, ServerTypeZL.WizardBattleServer);
    public static readonly HandlerDefinition<SaveTickHashRequest, SimpleResponse> SaveTickHash =
        new(MessageCodeZL.SAVE_TICK_HASH, ServerTypeZL.WizardBattleServer);
    public static readonly HandlerDefinition<FinishBattleRequest, FinishBattleResponse> FinishBattle =
        new(MessageCodeZL.FINISH_BATTLE, ServerTypeZL.WizardBattleServer);
    public static readonly HandlerDefinition<SurrenderRequest, SimpleResponse> Surrender =
        new(MessageCodeZL.SURRENDER, ServerTypeZL.WizardBattleServer);
}
