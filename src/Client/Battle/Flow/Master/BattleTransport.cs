using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Sends battle messages over UDP or the battle server's session.</summary>
internal static class BattleTransport
{
    /// <summary>
    /// Sends the message as a datagram while the UDP connection works, and otherwise over the session. No response is
    /// expected.
    /// </summary>
    public static void Send<TRequest, TResponse>(
        byte datagramCode, HandlerDefinition<TRequest, TResponse> definition, TRequest message)
        where TRequest : class, IMessage, new()
        where TResponse : class, IMessage
    {
        if (UdpSession.Instance.IsAlive)
            UdpSession.Instance.SendMessage(datagramCode, message);
        else
            definition.Tell(message);
    }
}
