using System.IO;
using System.Text;

namespace Gloamcraft.Battle;

public enum DiffWriteType
{
    WriteOnePerBattle = 0,
    WriteEveryDiff = 1,
}

/// <summary>The services that the state check of a battle needs.</summary>
public interface IBattleStateHost
{
    BattleSimulator Simulator { get; }

    /// <summary>True when the server has reported that the states of the peers differ.</summary>
    bool IsOutOfSync { get; }

    string? CurrentUser { get; }
    string AppVersion { get; }
    string PersistentDataFolder { get; }

    /// <summary>Sends the hash over the fastest open connection, and only over that one.</summary>
    void SendHash(Protocol.SaveTickHashRequest request);

    void UploadDump(string battleId, string? leftUserName, string? rightUserName, string tick, string data);
}

/// <summary>
/// In an online battle both peers hash their whole state once a second, and the server compares the hashes. If they differ,
/// the state is dumped and uploaded for analysis.
/// </summary>
public sealed class BattleLogicSerialization
{
    public const int TotalDumpsToTake = 1;

    /// <summary>The number of ticks between two hashes.</summary>
    public const int NuberOfTicksToSkipWhenCheckingForOutOfSync = 20;

    public static DiffWriteType ShouldWriteToFileOnDiff = DiffWriteType.WriteOnePerBattle;

    private readonly IBattleStateHost host;
    private readonly HashCodeStreamWriterZl hashWriter = new();
    private readonly JsonSerializationStreamWriterZl jsonWriter = new();
    private bool isDiffWrittenToFileForLastBattle;
    private int leftToWrite = TotalDumpsToTake;

    public BattleLogicSerialization(IBattleStateHost host)
    {
        this.host = host;
        BattleSettingsHashCode.Instance.CalculateCode();
    }

    /// <summary>Removes the characters that file names cannot contain on this system.</summary>
    public static string CleanFileName(string name) => string.Concat(name.Split(Path.GetInvalidFileNameChars()));

    public void Tick()
    {
        var simulator = host.Simulator;
        var ticks = (int)simulator.NumberOfTicksDone;
        SendHashToServer(SerializeAndHash(simulator), ticks);
        if (!host.IsOutOfSync || ShouldWriteToFileOnDiff == DiffWriteType.WriteOnePerBattle && leftToWrite <= 0)
            return;
        leftToWrite--;
        try
        {
            PrepareDumpFolder();
            host.UploadDump(
                simulator.BattleData.Id, simulator.LeftPlayer?.Name, simulator.RightPlayer?.Name, ticks.ToString("D5"),
                SerializeAsJSON());
        }
        catch (Exception exception)
        {
            // An error while writing the dump must not stop the hashes.
            NLog.FatalError("Exception during the dump of a battle", exception);
        }
    }

    /// <summary>Returns 4 bytes in little-endian order.</summary>
    public byte[] SerializeAndHash(BattleSimulator simulator)
    {
        hashWriter.Reset();
        hashWriter.Write(simulator.Controller);
        var hash = new byte[sizeof(int)];
        System.Buffers.Binary.BinaryPrimitives.WriteInt32LittleEndian(hash, hashWriter.CurrentHash);
        return hash;
    }

    /// <summary>Despite its name, the time field of the request contains the number of ticks.</summary>
    public void SendHashToServer(byte[] hash, int tickCount) =>
        host.SendHash(new Protocol.SaveTickHashRequest { tickTime = tickCount, hashCode = hash });

    public string SerializeAsJSON()
    {
        var text = new StringBuilder();
        using var output = new StringWriter(text, System.Globalization.CultureInfo.InvariantCulture);
        jsonWriter.SetOutput(output);
        jsonWriter.Writer.PrettyPrint = true;
        jsonWriter.Write(host.Simulator.Controller);
        return text.Append("\n\r Settings Hash: ").Append(BattleSettingsHashCode.Instance.Code)
            .Append("\n\r App Version: ").Append(host.AppVersion).ToString();
    }

    public void Clear()
    {
        isDiffWrittenToFileForLastBattle = false;
        leftToWrite = TotalDumpsToTake;
    }

    private void PrepareDumpFolder()
    {
        if (isDiffWrittenToFileForLastBattle)
            return;
        isDiffWrittenToFileForLastBattle = true;
        var folder = Path.Combine(host.PersistentDataFolder, "OutOfSyncDump");
        Directory.CreateDirectory(folder);
        EngineLog.Error("Dump out folder: " + folder);
    }
}
