namespace Gloamcraft.Protocol;

/// <summary>The lower half of the type byte in a frame.</summary>
public enum MessageType : byte
{
    /// <summary>Sent by the client. The response has the same transaction id.</summary>
    Request = 0,
    Response = 1,
    /// <summary>Sent by the server without a request.</summary>
    Broadcast = 2,
    /// <summary>Starts a session or resumes an earlier one.</summary>
    Handshake = 3,
    SessionKill = 4,
    Ack = 5,
    /// <summary>The handler code is 0 for a ping and 1 for its response.</summary>
    PING = 6,
}

/// <summary>The upper half of the type byte in a frame.</summary>
public enum EncryptionType : byte
{
    NoEncryption = 0,
}

/// <summary>A frame that was received or will be sent.</summary>
public class Message
{
    /// <summary>The complete type byte with both halves.</summary>
    public byte MessageType;
    public int TransactionId;
    public int HandlerCode;
    public byte[]? Payload;
    public int LastSentIndex;
    /// <summary>Whether a response must arrive within the timeout of the connection.</summary>
    public bool TimeoutEnabled = true;
    public object? Context;

    /// <summary>
    /// Returns a text for logs. It only contains the name of the payload's type, because the payload may contain login
    /// credentials.
    /// </summary>
    public override string ToString() =>
        $"[Message: MessageType={MessageType}, TransactionId={TransactionId}, HandlerCode={HandlerCode}, Payload={Payload}, "
        + $"LastSentIndex={LastSentIndex}, TimeoutEnabled={TimeoutEnabled}, Context={Context}]";
}
