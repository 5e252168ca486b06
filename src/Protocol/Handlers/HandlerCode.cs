using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;

namespace Gloamcraft.Protocol;

/// <summary>
/// The numbers of operations. A request, its response and messages from the server contain them in their frames.
/// </summary>
public abstract class HandlerCode
{
    public const int OVERSEER_LOGIN_OR_REGISTER = 0;
    public const int GAMEWORLD_LOGIN_OR_REGISTER = 1;
    public const int LINK_REQUEST = -32002;
    public const int UNLINK_REQUEST = -32001;
    public const int GET_SERVER_TIME = -1001;
    public const int UPDATE_DEVICE_TOKEN = -1002;
    public const int MAIL_MARK_AS_READ = -1003;
    public const int MAIL_MARK_AS_COMPLETED = -1004;
    public const int MAILS_BROADCAST = -1005;
    public const int GET_USER_IDS = -1006;

    /// <summary>All known codes, and whether their messages may be lost. Typed definitions add theirs.</summary>
    private static readonly ConcurrentDictionary<int, bool> DefinedMessageCodes = new(typeof(MessageCodeZL)
        .GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)
        .Select(field => (int)field.GetRawConstantValue()!)
        .Except([LINK_REQUEST, UNLINK_REQUEST, MessageCodeZL.ERROR, MessageCodeZL.TOKENS_CHANGE, MessageCodeZL.TIMEOUT])
        .Select(code => KeyValuePair.Create(code, code is OVERSEER_LOGIN_OR_REGISTER or GAMEWORLD_LOGIN_OR_REGISTER
            or GET_SERVER_TIME or UPDATE_DEVICE_TOKEN or MAIL_MARK_AS_READ or GET_USER_IDS
            or MessageCodeZL.BATTLE_SERVER_LOGIN or MessageCodeZL.WAITING_TIME_BROADCAST or MessageCodeZL.TICK_BROADCAST
            or MessageCodeZL.ACK_TICK or MessageCodeZL.SAVE_TICK_HASH)));

    /// <summary>Returns whether the receiver must confirm messages with this code.</summary>
    public static bool RequiresAck(int code) => !CanBeLost(code);

    public static bool CanBeLost(int code) => DefinedMessageCodes.TryGetValue(code, out var canBeLost) && canBeLost;

    public static bool IsDefined(int code) => DefinedMessageCodes.ContainsKey(code);

    public static void DefineCode(int code, bool canBeLost) =>
        DefinedMessageCodes.AddOrUpdate(code, canBeLost, (_, already) => already || canBeLost);
}
