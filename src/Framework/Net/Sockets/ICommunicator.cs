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
/// Hears what happens on a connection. The data is what was received or sent; every other event carries the
/// <see cref="HostInfo"/>.
/// </summary>
public delegate void CommunicatorEvent(EventCode eventCode, object? context, object? data);

/// <summary>One connection to one host, used again for each that follows.</summary>
public interface ICommunicator
{
    /// <summary>Raised on the main thread.</summary>
    event CommunicatorEvent? EventDelegates;

    bool IsConnected { get; }

    /// <summary>How long a server may be silent while an answer is due.</summary>
    int RequestTimeoutMillis { get; set; }
    int ConnectTimeoutMillis { get; set; }

    /// <summary>Whether small messages wait a moment for others to travel with.</summary>
    bool UseNagle { get; set; }

    /// <summary>Ends the connection before and connects in the background.</summary>
    void Connect(HostInfo hostInfo, object? context);

    /// <summary>Closes everything at once, without an event.</summary>
    void Disconnect();

    bool IsCurrentHost(HostInfo hostData);

    /// <summary>Without a connection the message is dropped.</summary>
    void Send(Message message);
    void Send(byte[] rawBytes);
}
