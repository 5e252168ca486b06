using System.IO;
using System.Text;

namespace Gloamcraft.Battle;

public enum DiffWriteType
{
    WriteOnePerBattle = 0,
    WriteEveryDiff = 1,
}

/// <summary>What the check of a battle's state needs from the game around it.</summary>
public interface IBattleStateHost
{
    BattleSimulator Simulator { get; }

    /// <summary>The server says that the peers' battles differ.</summary>
    bool IsOutOfSync { get; }

    string? CurrentUser { get; }
    string AppVersion { get; }
    string PersistentDataFolder { get; }

    /// <summary>Over the faster channel that is open, never over both.</summary>
    void SendHash(Protocol.SaveTickHashRequest request);

    void UploadDump(string battleId, string? leftUserName, string? rightUserName, string tick, string data);
}

/// <summary>
/// Once a second both peers of an online battle fold their whole state into a number, and the server compares the two. When
/// they differ, the state is written down and sent to the makers.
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

    /// <summary>Without the characters that this system forbids in the name of a file.</summary>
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
            // The hashes must go on without the dump.
            NLog.FatalError("Exception during the dump of a battle", exception);
        }
    }

    /// <summary>Four bytes, the lowest first.</summary>
    public byte[] SerializeAndHash(BattleSimulator simulator)
    {
        hashWriter.Reset();
        hashWriter.Write(simulator.Controller);
        var hash = new byte[sizeof(int)];
        System.Buffers.Binary.BinaryPrimitives.WriteInt32LittleEndian(hash, hashWriter.CurrentHash);
        return hash;
    }

    /// <summary>The request counts ticks, although it speaks of time.</summary>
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
