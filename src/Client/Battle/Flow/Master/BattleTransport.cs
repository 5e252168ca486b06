using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The two ways to the battle server, as one.</summary>
internal static class BattleTransport
{
    /// <summary>As a datagram while those get through, else over the session; never both. Nobody answers.</summary>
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
