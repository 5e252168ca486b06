using System.Globalization;
using System.Text;

namespace Gloamcraft.Models;

// Events about frame rate and battery use.
public abstract partial class AnalyticsZlTracker
{
    private const string TwoPlaces = "0.00";
    private const string ThreePlaces = "0.000";

    private static readonly StringBuilder TechStringBuilder = new(200);

    private static EventParam Model => new("model", SystemInformation.DeviceModel);
    private static EventParam PlatformName => new("platform", PlatformInfo.PlatformName);
    private static EventParam OperatingSystem => new("os", SystemInformation.OperatingSystem);

    public static void Performance(MeasurementInfo info)
    {
        var inBattle = info.BattleStartTime != MeasurementInfo.NotMeasured;
        TrackIfEnabled(
            6101, PerformanceEventType, new("scene", info.SceneName),
            Fraction("startTime", info.StartTime, ThreePlaces), Fraction("endTime", info.EndTime, ThreePlaces),
            inBattle ? Fraction("battleStartTime", info.BattleStartTime, ThreePlaces) : EventParam.None,
            inBattle ? Fraction("battleEndTime", info.BattleEndTime, ThreePlaces) : EventParam.None,
            Number("frameCount", info.FrameCount), Number("droppedframeCount", info.DroppedFrameCount),
            Number("targetFrameRate", info.TargetFrameRate), Fraction("frameRate", info.Framerate, TwoPlaces),
            Model, PlatformName, OperatingSystem, Bins(info.FrametimeBins),
            Fraction("BatteryLevel", info.BatteryLevel, TwoPlaces),
            info.BatteryStatus != MeasurementInfo.NotMeasured ? Number("BatteryStatus", info.BatteryStatus) : EventParam.None,
            Fraction("FreeMem", info.DeviceFreeMem, TwoPlaces), Fraction("UsedMem", info.DeviceUsedMem, TwoPlaces),
            Fraction("TotalMem", info.DeviceTotalMem, TwoPlaces), Number("cpuCount", SystemInformation.ProcessorCount),
            new("cpuType", SystemInformation.ProcessorType), Number("cpuSpeed", SystemInformation.ProcessorFrequency),
            Number("gpuMemSize", Graphics.MemorySize), new("gpuName", Graphics.DeviceName),
            new("gpuVendor", Graphics.DeviceVendor), new("gpuVersion", Graphics.DeviceVersion), new("gpuType", Graphics.ApiName),
            Flag("battleAgainstAi", info.BattleAgainstAi));
    }

    /// <param name="elapsedTime">In milliseconds.</param>
    public static void Timer(string name, float elapsedTime) =>
        TrackIfEnabled(6102, PerformanceEventType, new("name", name), Fraction("time", elapsedTime, TwoPlaces));

    [ExecuteOnAppInitialization(111)]
    public static void TimeScreenshots() => Screenshot.Timed += Timer;

    /// <param name="delta">The battery charge used within <paramref name="time"/> seconds.</param>
    public static void BatteryDelta(string scene, float delta, float time, bool? battleAgainstAi)
    {
        if (!AnalyticsEnabled)
            return;
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"Tracking battery {scene} {delta} {time}"));
        Track(
            6103, PerformanceEventType, new("scene", scene), Fraction("delta", delta, TwoPlaces),
            Fraction("time", time, ThreePlaces), Fraction("deltaPerHour", delta * 3600f / time, TwoPlaces),
            Model, PlatformName, OperatingSystem, Flag("battleAgainstAi", battleAgainstAi));
    }

    public static void FreeDiskSpace(ulong availableBytes) => TrackIfEnabled(
        6104, PerformanceEventType, new EventParam("availableBytes", availableBytes.ToString(CultureInfo.InvariantCulture)));

    /// <summary>Reports only a difference between the settings. Both quality settings are JSON.</summary>
    public static void EngineLiveTuneFetchStatus(
        bool qualitySettingsMatch, string qualityFromDynamicSettings, string qualityFromLiveTune)
    {
        if (qualitySettingsMatch)
            return;
        TrackIfEnabled(
            6105, PerformanceEventType, new("Model", SystemInformation.DeviceModel), new("GPU", Graphics.DeviceName),
            new("API", Graphics.ApiName), new("DynSettings", qualityFromDynamicSettings), new("LiveTune", qualityFromLiveTune));
    }

    private static EventParam Bins(IReadOnlyList<BinPair> bins)
    {
        var text = TechStringBuilder.Clear().Append('[');
        for (var i = 0; i < bins.Count; i++)
        {
            text.Append(i == 0 ? "" : ", ");
            text.Append(CultureInfo.InvariantCulture, $"{{ {bins[i].Minimum:0.00}, {bins[i].Maximum:0.00}, {bins[i].Count} }}");
        }
        return new("framerateBins", text.Append(']').ToString());
    }
}
