namespace Gloamcraft.Models;

/// <summary>Performance data for a period of time. Times are in seconds.</summary>
public sealed record MeasurementInfo
{
    public const int NotMeasured = -1;

    public required string SceneName { get; init; }
    public float StartTime { get; init; }
    public float EndTime { get; init; }

    /// <summary>Measured on the battle's own timeline.</summary>
    public float BattleStartTime { get; init; } = NotMeasured;
    public float BattleEndTime { get; init; } = NotMeasured;

    public int FrameCount { get; init; }
    public int DroppedFrameCount { get; init; }
    public int TargetFrameRate { get; init; }
    public float Framerate { get; init; }
    public IReadOnlyList<BinPair> FrametimeBins { get; init; } = [];
    public float BatteryLevel { get; init; }
    public int BatteryStatus { get; init; } = NotMeasured;
    public float DeviceFreeMem { get; init; }
    public float DeviceTotalMem { get; init; }
    public float DeviceUsedMem { get; init; }
    public bool? BattleAgainstAi { get; init; }
}
