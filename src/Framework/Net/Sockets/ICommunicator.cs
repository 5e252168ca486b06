using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

public enum EventCode
{
    ConnectFinished = 0,
    ConnectFailed = 1,
    SendFinished = 2,
    SendFailed = 3,
    Receiving = 4,
    ReceiveFinished = 5,
    ReceiveFailed = 6,
    Disconnected = 7,
    DisconnectedTimeout = 8,
}

/// <summary>
/// Receives the events of a connection. The data is the received or sent message. For all other events it is the
/// <see cref="HostInfo"/>.
/// </summary>
public delegate void CommunicatorEvent(EventCode eventCode, object? context, object? data);

/// <summary>A connection to a host. The object can be used for several connections one after the other.</summary>
public interface ICommunicator
{
    /// <summary>Raised on the main thread.</summary>
    event CommunicatorEvent? EventDelegates;

    bool IsConnected { get; }

    /// <summary>How long to wait for a response, in milliseconds.</summary>
    int RequestTimeoutMillis { get; set; }
    int ConnectTimeoutMillis { get; set; }

    /// <summary>Whether small messages are delayed in order to send several in one packet.</summary>
    bool UseNagle { get; set; }

    /// <summary>Closes the current connection and connects in the background.</summary>
    void Connect(HostInfo hostInfo, object? context);

    /// <summary>Closes everything immediately without raising an event.</summary>
    void Disconnect();

    bool IsCurrentHost(HostInfo hostData);

    /// <summary>Sends a message. Without a connection it is dropped.</summary>
    void Send(Message message);
    void Send(byte[] rawBytes);
}
