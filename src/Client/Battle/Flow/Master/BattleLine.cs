namespace Gloamcraft.Client;

/// <summary>The two ways to the battle server, as one.</summary>
internal static class BattleLine
{
    /// <summary>As a datagram while those get through, else over the session; never both. Nobody answers.</summary>
    public static void Send(byte datagramCode, int handlerCode, object message)
    {
        if (UdpSession.Instance.IsAlive)
            UdpSession.Instance.SendMessage(datagramCode, message);
        else
            SessionZl.BattleServer.Send(handlerCode, message);
    }
}
