using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Protocol;

/// <summary>Which message travels under each handler code, to the server and back.</summary>
public static class HandlerTypes
{
    private static readonly ConcurrentDictionary<int, (Type? Request, Type? Answer)> TypeDictionary =
        new(new Dictionary<int, (Type?, Type?)>
        {
            { HandlerCode.OVERSEER_LOGIN_OR_REGISTER, (typeof(OSLoginRequest), typeof(OSLoginResponse)) },
            { HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER, (typeof(GWLoginRequest), typeof(GWLoginResponse)) },
            { HandlerCode.LINK_REQUEST, (typeof(LinkSNRequest), typeof(LinkSNResponse)) },
            { HandlerCode.UNLINK_REQUEST, (typeof(UnlinkSNRequest), typeof(UnlinkSNResponse)) },
            { HandlerCode.GET_SERVER_TIME, (typeof(GetServerTimeRequest), typeof(GetServerTimeResponse)) },
            { HandlerCode.UPDATE_DEVICE_TOKEN, (typeof(UpdateDeviceTokenRequest), null) },
            { HandlerCode.MAIL_MARK_AS_READ, (typeof(StringMessage), null) },
            { HandlerCode.MAIL_MARK_AS_COMPLETED, (typeof(PostmanForwardUserActionRequest), typeof(StringMessage)) },
            { HandlerCode.MAILS_BROADCAST, (null, typeof(StringMessage)) },
            { HandlerCode.GET_USER_IDS, (typeof(GetUserIdsRequest), typeof(GetUserIdsResponse)) },
            { MessageCodeZL.WALLET_BROADCAST, (null, typeof(Wallet)) },
            { MessageCodeZL.SAVE_DECK, (typeof(SaveDeckRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.CARD_SEEN, (typeof(CardSeenRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.UPGRADE_CARD, (typeof(UpgradeCardRequest), typeof(UpgradeCardResponse)) },
            { MessageCodeZL.FIND_BATTLE, (typeof(FindBattleRequest), typeof(FindBattleResponse)) },
            { MessageCodeZL.GET_APPRENTICE, (typeof(GetApprenticeRequest), typeof(GetApprenticeResponse)) },
            { MessageCodeZL.BATTLE_TICKET_BROADCAST, (null, typeof(BattleServerTicket)) },
            { MessageCodeZL.WAITING_FOR_BATTLE_FAILED_BROADCAST, (null, typeof(WaitingForBattleFailedBroadcast)) },
            { MessageCodeZL.RECONNECT_TO_BATTLE, (typeof(ReconnectToBattleRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.OPEN_CHEST, (typeof(OpenChestRequest), typeof(OpenChestResponse)) },
            {
                MessageCodeZL.GET_PLAYER_LEADERBOARDS,
                (typeof(GetPlayerLeaderboardsRequest), typeof(GetPlayerLeaderboardsResponse))
            },
            { MessageCodeZL.GET_USER_INFO, (typeof(GetUserInfoRequest), typeof(GetUserInfoResponse)) },
            { MessageCodeZL.CLAIM_FREE_GIFT, (typeof(ClaimFreeRewardRequest), typeof(ClaimFreeRewardResponse)) },
            { MessageCodeZL.GIVE_ME_FREE_ORBS, (typeof(GiveMeOrbsRequest), typeof(GiveMeOrbsResponse)) },
            { MessageCodeZL.FINISH_TUTORIAL_STEP, (typeof(FinishTutorialStepRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.FINISH_TUTORIAL_BATTLE, (typeof(FinishTutorialBattleRequest), typeof(FinishTutorialBattleResponse)) },
            { MessageCodeZL.SKIP_TUTORIAL, (typeof(SkipTutorialsRequest), typeof(SkipTutorialResponse)) },
            { MessageCodeZL.CHANGE_USERNAME, (typeof(ChangeUsernameRequest), typeof(ChangeUsernameResponse)) },
            { MessageCodeZL.CHANGE_LANGUAGE, (typeof(ChangeLanguageRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.CHANGE_AVATAR, (typeof(ChangeAvatarRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.BUY_CHEST_OFFER, (typeof(BuyChestRequest), typeof(BuyChestResponse)) },
            { MessageCodeZL.REFRESH_SPELL_OFFERS, (typeof(RefreshShopOffersRequest), typeof(RefreshShopOffersResponse)) },
            { MessageCodeZL.BUY_SPELL_OFFER, (typeof(BuySpellOfferRequest), typeof(BuySpellOfferResponse)) },
            { MessageCodeZL.TUTORIAL_EVENT, (typeof(TutorialEventRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.BUY_VIP_OFFER, (typeof(BuyVipRequest), typeof(BuyVipResponse)) },
            { MessageCodeZL.START_OPENING_CHEST, (typeof(StartOpeningChestRequest), typeof(StartOpeningChestResponse)) },
            { MessageCodeZL.GET_MATCH_REPLAY, (typeof(GetReplayRequest), typeof(GetReplayResponse)) },
            { MessageCodeZL.GET_BATTLE_HISTORY, (typeof(GetBattleHistoryRequest), typeof(GetBattleHistoryResponse)) },
            { MessageCodeZL.PROCESS_TRANSACTION, (typeof(CurrencyTransaction), typeof(ProcessTransactionResponse)) },
            { MessageCodeZL.GIVE_ME_SPELL_EXPLOIT, (typeof(GiveMeSpellRequest), typeof(GiveMeSpellResponse)) },
            { MessageCodeZL.BATTLE_CANCEL, (typeof(CancelBattleRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.BATTLE_SERVER_LOGIN, (typeof(BattleServerLoginRequest), typeof(BattleServerLoginResponse)) },
            { MessageCodeZL.WAITING_TIME_BROADCAST, (null, typeof(WaitingTimeLeftBroadcast)) },
            { MessageCodeZL.SUBSCRIBE_TO_BATTLE, (typeof(BattleLoadedRequest), typeof(BattleLoadedResponse)) },
            { MessageCodeZL.TICK_BROADCAST, (null, typeof(TickFinishedBroadcast)) },
            { MessageCodeZL.ACK_TICK, (typeof(LastTickAckRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.SAVE_TICK_HASH, (typeof(SaveTickHashRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.SCHEDULE_BATTLE_ACTION, (typeof(ScheduleBattleActionRequest), typeof(ScheduleBattleActionResponse)) },
            { MessageCodeZL.FINISH_BATTLE, (typeof(FinishBattleRequest), typeof(FinishBattleResponse)) },
            { MessageCodeZL.SURRENDER, (typeof(SurrenderRequest), typeof(SimpleResponse)) },
            { MessageCodeZL.BATTLE_FINISHED_BROADCAST, (null, typeof(BattleFinishedBroadcast)) },
        });

    internal static ICollection<int> Codes => TypeDictionary.Keys;

    /// <summary>What a client finds in a frame with this code.</summary>
    public static Type FromHandlerCode(int handlerCode) =>
        Find(handlerCode).Answer ?? throw new ArgumentException($"Could not find Type for handler code {handlerCode}");

    /// <summary>What a server finds in a frame with this code, if it is one that clients send.</summary>
    public static Type? RequestFromHandlerCode(int handlerCode) => Find(handlerCode).Request;

    /// <summary>Fails when the code has its types already.</summary>
    internal static void Register(int code, Type? request, Type answer)
    {
        if (!TypeDictionary.TryAdd(code, (request, answer)))
            throw new ArgumentException($"The handler code {code} has its types already.");
    }

    private static (Type? Request, Type? Answer) Find(int handlerCode)
    {
        if (TypeDictionary.TryGetValue(handlerCode, out var types))
            return types;
        // A push may arrive before anybody has touched the typed definitions.
        RuntimeHelpers.RunClassConstructor(typeof(Handlers).TypeHandle);
        return TypeDictionary.GetValueOrDefault(handlerCode);
    }
}
