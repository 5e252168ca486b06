using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Creates and reads datagrams for the logged-in player.</summary>
public static class UdpDatagrams
{
    private static readonly SerializationStrategyZL Serializator = new();
    private static int pingIdGenerator = -1;

    public static UdpMessage GenerateMessage(byte code, object message) =>
        new(code, LoginModel.Instance.UserId, LoginModel.Instance.Secret, Serializator.Serialize(message));

    public static UdpMessage GeneratePing() => GenerateMessage(UdpMessages.UdpPing, new UDPPing
    {
        time = TimeUtils.ToEpochTimestamp(NTime.UtcNow),
        id = ++pingIdGenerator,
    });

    public static UDPPing DeserializePong(byte[] payload) => Serializator.Deserialize<UDPPing>(payload);

    public static TickFinishedBroadcast UnpackTickBroadcast(byte[] payload) =>
        Serializator.Deserialize<TickFinishedBroadcast>(payload);

    /// <summary>Both sides include the battle's secret to prove that they belong to it.</summary>
    public static bool IsForThisPlayer(UdpMessage message) =>
        message.userId == LoginModel.Instance.UserId && message.secret == LoginModel.Instance.Secret;
}
