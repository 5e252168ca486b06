using System.Net.Sockets;
using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Writes messages and datagrams one after the other. Messages that are still waiting are dropped when it stops.
/// </summary>
internal sealed class SendChannel(Socket socket, SocketInfo socketInfo, CommunicationChannelHandler handler)
    : CommunicationChannel(socket, socketInfo, handler)
{
    private readonly Queue<object> messages = new();
    private int unsent;

    /// <summary>True when no message is waiting or being written.</summary>
    public bool IsIdle => !Working || Volatile.Read(ref unsent) == 0;

    public void Send(object item)
    {
        Interlocked.Increment(ref unsent);
        lock (messages)
        {
            messages.Enqueue(item);
            Monitor.Pulse(messages);
        }
    }

    protected override void StopWorking()
    {
        lock (messages)
            Monitor.Pulse(messages);
    }

    protected override void Work()
    {
        while (Next() is { } item)
        {
            try
            {
                channelSocket.Send(item as byte[] ?? Pack((Message)item));
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException or OverflowException)
            {
                if (!Working)
                    continue;
                LogEnd(error.Message);
                Handle(EventCode.SendFailed, item);
                continue;
            }
            finally
            {
                Interlocked.Decrement(ref unsent);
            }
            Handle(EventCode.SendFinished, item);
        }
    }

    private object? Next()
    {
        lock (messages)
        {
            while (Working && messages.Count == 0)
                Monitor.Wait(messages);
            return Working ? messages.Dequeue() : null;
        }
    }

    private static byte[] Pack(Message message) =>
        ProtocolParser.Pack(message.MessageType, message.TransactionId, message.HandlerCode, message.Payload);
}
