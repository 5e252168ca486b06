namespace Gloamcraft.Protocol.Tests;

public class KeyTableTests
{
    /// <summary>Every type in the order of its key; a star marks an enumeration.</summary>
    private const string Game = """
        AcceptFriendlyBattleRequest ArenaSettings AvailabilityStatus* BattleEndedInfo BattleFinishedBroadcast
        BattleFoundBroadcast BattleHistoryInfo BattleInfo BattleInfo.BattleBonuses BattleLoadedRequest BattleLoadedResponse
        BattleParticipantInfo BattleRewardSettings BattleServerInfo BattleServerLoginRequest BattleServerLoginResponse
        BattleServerStats BattleServerTicket BattleStatus* BattleType* BookmarkClanRequest BotDifficulty* BotDifficultySettings
        BotLevelSettings BotSpellSettings BotStrengthCapSettings BuyChestRequest BuyChestResponse BuyGoldRequest BuyGoldResponse
        BuySpecialOfferRequest BuySpellOfferRequest BuySpellOfferResponse BuyStatus* BuyVipRequest BuyVipResponse
        CancelBattleRequest CancelChallengeNotification CancelChallengeS2SRequest CancelMatchMakingRequest
        CancelMatchMakingResponse CardDonatedRequest CardDonation CardProgressSettings CardRarity* CardRarityInfo
        CardRequestInfo CardSeenRequest CardSettings CardUpgradeCost ChallengeFriendRequest ChallengeFriendResponse
        ChallengeNotification ChallengeReactionNotification ChallengeReactionRequest ChallengeReactionS2SRequest
        ChallengeReactionS2SResponse ChallengeS2SRequest ChallengeS2SResponse ChallengeStateUpdateRequest ChangeAvatarRequest
        ChangeLanguageRequest ChangeUsernameRequest ChangeUsernameResponse ChangeUsernameResponse.Status* ChatLoginInfo
        ChatMessageType* ChestDropPerLevel ChestInfo ChestInfo.ChestState* ChestOfferInfo ChestRewards ChestSettings
        ChestSettings.ContentSettings ChestShopInfo ChestType* ClaimClanChestClanRequest ClaimClanChestClanResponse
        ClaimClanChestResponse ClaimCreditsEasterEggRequest ClaimFreeRewardRequest ClaimFreeRewardResponse ClaimQuestRequest
        ClaimQuestResponse ClaimVictoryChestRequest ClaimVictoryChestResponse ClanChestContributorInfo ClanChestInfo
        ClanChestSettings ClanChestSettings.BattleCurrencyPerLevel ClanChestSettings.CustomCycle ClanCreatedMessageParams
        ClanInfo ClanInvite ClanMemberInfo ClanRole* ClanType* ClearClanJoinRequest ClientSettings
        ContributeVictoryPointsRequest CreateBattleRequest CreateBattleResponse CreateClanFriendlyBattleRequest
        CreateClanInviteRequest CreateClanInviteResponse CreateClanRequest CreateClanResponse CredentialsCheckRequest
        CredentialsCheckResponse CreepOwner* CurrencyTransaction CurrencyType* DamageDealtEvent DeliveryCondition
        DeliveryConditionType* DesiredWinRate DeviceInfo DonateCardRequest DonateCardResponse EasterEggSettings EconomySettings
        EditClanRequest Emote EmptyMessage EventApplicationStrategy* EventHandler FindBattleBMRequest FindBattleRequest
        FindBattleResponse FindLiveEventBattleBMRequest FinishBattleRequest FinishBattleResponse FinishedBattleBroadcast
        FinishedBattleData FinishTutorialBattleRequest FinishTutorialBattleResponse FinishTutorialStepRequest FreeGiftSettings
        FreeGiftSettings.GemPack FreeGiftSettings.GemPack.Size* FriendlyBattleRequestInfo
        FriendlyBattleRequestInfo.ChallengeStatus* FriendsHashChanged FullClanInfo GameServerInfo GameServersInfoResponse
        GameSettings GameworldInfo GeneralSettings GetApprenticeBMRequest GetApprenticeRequest GetApprenticeResponse
        GetBattleHistoryRequest GetBattleHistoryResponse GetBookmarksResponse GetClanInfoRequest GetClanInfoResponse
        GetClanLeaderboardsRequest GetClanLeaderboardsResponse GetLightClanInfoRequest GetLightClanInfoResponse
        GetPlayerLeaderboardsRequest GetPlayerLeaderboardsResponse GetRecommendedClansResponse GetReplayRequest
        GetReplayResponse GetServerTimeRequest GetServerTimeResponse GetUserClanEffortRequest GetUserClanEffortResponse
        GetUserIdsRequest GetUserIdsResponse GetUserInfoRequest GetUserInfoResponse GetUserProfileRequest GetUserProfileResponse
        GetUsersAvailabilityRequest GetUsersAvailabilityResponse GetUsersAvailabilityResponse.UserAvailabilityInfo
        GiveMeOrbsRequest GiveMeOrbsResponse GiveMeSpellRequest GiveMeSpellResponse GoldOfferInfo GoldOfferSettings
        GoldOfferShopInfo GuildSettings GuildSettings.CardsDonationInfoPerLevel GuildSettings.DonateRewardsPerRarity
        GuildSettings.ValuePerCardRarity GWLoginRequest GWLoginResponse GWLoginStatus* GWUser HealingDoneEvent HomeServerInfo
        Interaction InvitationDeniedMessageParams InvitationMessageParams InviteToClanRequest JoinClanRequest
        JoinClanRequest.JoinType* JoinClanRequestProcessedRequest JoinClanRequestProcessedResponse JoinClanResponse
        JoinRequestInfo KeyValue KickedFromClanRequest LastTickAckRequest LeaveClanRequest LevelSettings
        LevelSettings.AvatarUnlock LevelSettings.ExperiencePerLevel LightUserInfo LinkSNRequest LinkSNResponse LinkStatus*
        LiveEventBotSettings LiveEventClaimResponse LiveEventsChestReward LiveEventSettings LiveEventsMilestoneReward
        LiveEventsMilestoneReward.MilestoneRewardType* LiveEventState LiveEventType* Location ManaFlowEvent MarketplaceItemType*
        MatchMakingPingRequest MatchMakingPingResponse MatchMakingServerInfo MatchMakingSettings
        MatchMakingSettings.BotWaitingPerLevel MemberLevelChangedRequest MetaDeckSettings MetaDeckSpell MetaDeckType* NewUser
        OpenChestRequest OpenChestResponse OSLoginRequest OSLoginResponse OSLoginStatus* Parameter ParameterCondition
        ParameterRelation* ParameterType* PaymentOffer PaymentRewards PlatformInfo PlatformType* PostmanForwardUserActionRequest
        PriceMechanicsSettings ProcessJoinRequest ProcessTransactionResponse PromotionMessageParams PrototypeState
        QuestDifficulty* QuestInfo QuestProgress QuestSettings QuestSettings.Quest QuestSettings.QuestLevelProbability
        QuestSettings.QuestProbability QuestSettings.QuestRewards QuestState RankInfo RankSettings
        RankSettings.RankDifferenceReward RankSettings.RankInfoSettings Reason ReasonType* ReconnectToBattleRequest
        RefreshShopOffersRequest RefreshShopOffersResponse RegenQuestResponse RegistrationSettings RejectClanInvitationRequest
        RemoteAction RemoteTick RequestCardRequest RequestToJoinClan RerollQuestRequest RerollQuestResponse
        RespondToClanInviteRequest Reward RewardSubType* RewardType* RiggedQuestGroup SaveDeckRequest SavePrototypeStateRequest
        SaveTickHashRequest ScheduleBattleActionRequest ScheduleBattleActionResponse SearchClansClientRequest SearchClansRequest
        SearchClansResponse SearchClansResponse.ClanSearchResult SendEmoteRequest ServerInfo ServersInfoResponse
        SetMemberRoleRequest SetMemberRoleResponse SetUsersAvailabilityRequest ShopInfo SimpleRequest SimpleResponse
        SimpleStatus* SimulateBattleOutcomeRequest SimulateBattleOutcomeResponse SkipTutorialResponse SkipTutorialsRequest
        SNInfoUserIdPair SocialNetworkInfo SocialNetworkLoginInfo SocialNetworkType* SpellOfferInfo SpellShopInfo
        StartOpeningChestRequest StartOpeningChestResponse StringMessage SurrenderRequest SyncAction* TickFinishedBroadcast
        TrackingInfo TrackRecentBattleRequest TutorialEventRequest TutorialSettings TutorialSettings.RandomCardReward
        TutorialSettings.TutorialBattle TutorialsProgress TutorialType* UDPPing UnbookmarkClanRequest UnitChargeEvent
        UnitDiedEvent UnitSpawnedEvent UnlinkSNRequest UnlinkSNResponse UpdateDeviceTokenRequest UpdateDeviceTokenResponse
        UpdateQuestProgressRequest UpgradeCardRequest UpgradeCardResponse UpgradeCurrency UpgradeCurrencyClass*
        UpgradeCurrencyTier* UserCardInfo UserClanEffort UserClanJoinRequestInfo UserClanJoinRequestInfo.ClanJoinRequestState*
        UserDiff UserDisconnectedRequest UserDisconnectedResponse UserDisconnectedResponse.DisconnectConsequence*
        UserGameworldsRequest UserGameworldsResponse UserInfo UserStats UserSyncRequest UserSyncResponse UserWizardInfo
        VictoryChestSettings VipInfo VipOfferInfo VipSettings VipShopInfo WaitingForBattleFailedBroadcast
        WaitingForBattleStatus* WaitingTimeLeftBroadcast Wallet WinRateSettings WizardLoginRequest WizardLoginRequest.Analytics
        WizardLoginRequest.TimeZoneInfo WizardLoginResponse WizardLoginResponse.LoginStatus* WizardMechanicsSettings
        WizardPlatformType* WizardSettings WizardSettings.WizardUnlock WizardType* WizardWorldServerInfo
        """;

    private const string Chat = """
        ChatClientInfo ChatHistory ChatLoginRequest ChatLoginResponse ChatMessage ChatSettings NewMessageBroadcast Participant
        PresenceStatus* SendMessageRequest UserPresenceBroadcast
        """;

    private const string Analytics = """
        BatchEventRequest BatchEventRequest.UncompressedEvents BatchEventResponse Event Event.BoolPair Event.DoublePair
        Event.FloatPair Event.IntPair Event.LongPair Event.Pair TimestampSyncRequest TimestampSyncResponse
        """;

    public static TheoryData<MessageCodec, string, int> Tables => new()
    {
        { new Serializer(), Game, 383 },
        { new ChatSerializer(), Chat, 11 },
        { new AnalyticsSerializer(), Analytics, 12 },
    };

    [Theory]
    [MemberData(nameof(Tables))]
    public void Every_type_has_its_key(MessageCodec codec, string table, int count)
    {
        var names = table.Split((char[])[' ', '\n'], StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(count, names.Length);
        for (var key = 0; key < names.Length; key++)
        {
            var type =
                typeof(Serializer).Assembly.GetType("Gloamcraft.Protocol." + names[key].TrimEnd('*').Replace('.', '+'), true)!;
            Assert.Equal(key, codec.GetKeyImpl(type));
            Assert.Equal(names[key].EndsWith('*'), type.IsEnum);
            Assert.Equal(type, codec.Deserialize([], type).GetType());
        }
    }

    [Fact]
    public void Other_keys_do_nothing()
    {
        var (codec, writer) = (new Serializer(), new ProtoWriter());
        foreach (var key in (int[])[-1, 383])
        {
            codec.Serialize(key, new SimpleResponse(), writer);
            Assert.Equal(0, writer.Written.Length);
            Assert.Null(codec.Deserialize(key, null, [8, 1]));
        }
        Assert.Equal(-1, codec.GetKeyImpl(typeof(List<UserInfo>)));
        Assert.Throws<CodecException>(() => codec.Serialize(new ChatMessage()));
        Assert.Throws<InvalidCastException>(() => codec.Serialize(0, new SimpleResponse(), writer));
    }
}
