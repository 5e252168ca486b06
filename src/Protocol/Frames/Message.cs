namespace Gloamcraft.Protocol;

/// <summary>The lower half of a frame's type byte.</summary>
public enum MessageType : byte
{
    /// <summary>Client to server; answered under the same transaction id.</summary>
    Request = 0,
    Response = 1,
    /// <summary>Server to client, without having been asked.</summary>
    Broadcast = 2,
    /// <summary>Opens a session or takes up an earlier one.</summary>
    Handshake = 3,
    SessionKill = 4,
    Ack = 5,
    /// <summary>With the handler code 0 a question, with 1 its answer.</summary>
    PING = 6,
}

/// <summary>The upper half of a frame's type byte.</summary>
public enum EncryptionType : byte
{
    NoEncryption = 0,
}

/// <summary>One frame in memory.</summary>
public class Message
{
    /// <summary>The whole type byte, both halves.</summary>
    public byte MessageType;
    public int TransactionId;
    public int HandlerCode;
    public byte[]? Payload;
    public int LastSentIndex;
    /// <summary>Whether an answer is expected within the connection's time limit.</summary>
    public bool TimeoutEnabled = true;
    public object? Context;

    /// <summary>For logs. The payload may hold the proof of a login, so only its type's name is shown.</summary>
    public override string ToString() =>
        $"[Message: MessageType={MessageType}, TransactionId={TransactionId}, HandlerCode={HandlerCode}, Payload={Payload}, "
        + $"LastSentIndex={LastSentIndex}, TimeoutEnabled={TimeoutEnabled}, Context={Context}]";
}
