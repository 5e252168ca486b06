using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Protocol;

/// <summary>Maps each handler code to the types of its request and its response.</summary>
public static class HandlerTypes
{
    /// <summary>
    /// Initially contains logins, accounts, mails and messages from the server. <see cref="Handlers"/> adds all others.
    /// </summary>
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
            { HandlerCode.MAILS_BROADCAST, (null, typeof(StringMessage)) },
            { MessageCodeZL.WALLET_BROADCAST, (null, typeof(Wallet)) },
            { MessageCodeZL.BATTLE_TICKET_BROADCAST, (null, typeof(BattleServerTicket)) },
            { MessageCodeZL.WAITING_FOR_BATTLE_FAILED_BROADCAST, (null, typeof(WaitingForBattleFailedBroadcast)) },
            { MessageCodeZL.WAITING_TIME_BROADCAST, (null, typeof(WaitingTimeLeftBroadcast)) },
            { MessageCodeZL.TICK_BROADCAST, (null, typeof(TickFinishedBroadcast)) },
            { MessageCodeZL.BATTLE_FINISHED_BROADCAST, (null, typeof(BattleFinishedBroadcast)) },
        });

    /// <summary>Returns the type of the message that a client receives with this code.</summary>
    public static Type FromHandlerCode(int handlerCode) =>
        Find(handlerCode).Answer ?? throw new ArgumentException($"Could not find Type for handler code {handlerCode}");

    /// <summary>Returns the type of the message that a server receives with this code, or null when clients send none.</summary>
    public static Type? RequestFromHandlerCode(int handlerCode) => Find(handlerCode).Request;

    /// <summary>Throws an exception when the code is already registered.</summary>
    internal static void Register(int code, Type? request, Type answer)
    {
        if (!TypeDictionary.TryAdd(code, (request, answer)))
            throw new ArgumentException($"The handler code {code} has its types already.");
    }

    private static (Type? Request, Type? Answer) Find(int handlerCode)
    {
        if (TypeDictionary.TryGetValue(handlerCode, out var types))
            return types;
        // A message may arrive before the class with the typed definitions was initialised.
        RuntimeHelpers.RunClassConstructor(typeof(Handlers).TypeHandle);
        return TypeDictionary.GetValueOrDefault(handlerCode);
    }
}
