namespace Gloamcraft.Protocol;

/// <summary>The codes of the game's own operations.</summary>
public abstract class MessageCodeZL : HandlerCode
{
    public const int ERROR = -1;
    public const int TOKENS_CHANGE = -2;
    public const int TIMEOUT = -3;
    public const int FORWARD_USER_ACTION_POSTMAN = MAIL_MARK_AS_COMPLETED;

    // Operations of the game-world server.
    public const int WALLET_BROADCAST = 2;
    public const int SAVE_DECK = 3;
    public const int CARD_SEEN = 4;
    public const int UPGRADE_CARD = 5;
    public const int FIND_BATTLE = 6;
    public const int GET_APPRENTICE = 7;
    public const int BATTLE_TICKET_BROADCAST = 8;
    public const int WAITING_FOR_BATTLE_FAILED_BROADCAST = 9;
    public const int RECONNECT_TO_BATTLE = 10;
    public const int OPEN_CHEST = 11;
    public const int GET_PLAYER_LEADERBOARDS = 12;
    public const int GET_USER_INFO = 24;
    public const int CLAIM_FREE_GIFT = 27;
    public const int GIVE_ME_FREE_ORBS = 28;
    public const int FINISH_TUTORIAL_STEP = 33;
    public const int FINISH_TUTORIAL_BATTLE = 34;
    public const int SKIP_TUTORIAL = 36;
    public const int CHANGE_USERNAME = 39;
    public const int CHANGE_LANGUAGE = 40;
    public const int CHANGE_AVATAR = 41;
    public const int BUY_CHEST_OFFER = 42;
    public const int REFRESH_SPELL_OFFERS = 43;
    public const int BUY_SPELL_OFFER = 44;
    public const int TUTORIAL_EVENT = 45;
    public const int BUY_VIP_OFFER = 47;
    public const int START_OPENING_CHEST = 48;
    public const int GET_MATCH_REPLAY = 53;
    public const int GET_BATTLE_HISTORY = 54;
    public const int PROCESS_TRANSACTION = 903;
    public const int GIVE_ME_SPELL_EXPLOIT = 904;
    public const int BATTLE_CANCEL = 905;

    // Operations of the battle server.
    public const int BATTLE_SERVER_LOGIN = 3001;
    public const int WAITING_TIME_BROADCAST = 3003;
    public const int SUBSCRIBE_TO_BATTLE = 3004;
    public const int TICK_BROADCAST = 3005;
    public const int ACK_TICK = 3006;
    public const int SAVE_TICK_HASH = 3007;
    public const int SCHEDULE_BATTLE_ACTION = 3008;
    public const int FINISH_BATTLE = 3010;
    public const int SURRENDER = 3011;
    public const int BATTLE_FINISHED_BROADCAST = 3012;
}
