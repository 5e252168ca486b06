using System.Net.Sockets;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Reads frames or datagrams until the connection ends.</summary>
internal sealed class ReceiveChannel(Socket socket, SocketInfo socketInfo, CommunicationChannelHandler handler)
    : CommunicationChannel(socket, socketInfo, handler)
{
    private const int LargestDatagram = 65535;

    private readonly byte[] inputBuffer =
        new byte[socket.ProtocolType == ProtocolType.Udp ? LargestDatagram : socket.ReceiveBufferSize];
    private readonly ProtocolParser parser = new();

    protected override void Work()
    {
        try
        {
            while (Working && Receive())
            {
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException or CodecException)
        {
            if (!Working)
                return;
            LogEnd(error.Message);
            Handle(EventCode.ReceiveFailed);
        }
    }

    private bool Receive()
    {
        var count = channelSocket.Receive(inputBuffer);
        if (!Working)
            return false;
        var isDatagram = channelSocket.ProtocolType == ProtocolType.Udp;
        if (count == 0 && !isDatagram)
        {
            LogEnd("the server has closed it.");
            Handle(EventCode.Disconnected);
            return false;
        }
        Handle(EventCode.Receiving);
        var received = inputBuffer.AsSpan(0, count);
        if (isDatagram)
            Handle(EventCode.ReceiveFinished, received.ToArray());
        else
            CutFrames(received);
        return true;
    }

    private void CutFrames(ReadOnlySpan<byte> received)
    {
        parser.AppendBytes(received);
        while (Working && parser.Unpack() is { } message)
            Handle(EventCode.ReceiveFinished, message);
    }
}
