using System.Linq;
using System.Text.Json;

namespace Gloamcraft.Client;

/// <summary>
/// Asks the remote tuning service which quality settings it would choose for this device, and reports a difference from those
/// of the settings server. The result is never applied.
/// </summary>
internal static class LiveTuning
{
    private static readonly Dictionary<string, object> Defaults = new()
    {
        [nameof(QualitySetup.Normalmap)] = true,
        [nameof(QualitySetup.Reflections)] = true,
        [nameof(QualitySetup.BoxCorrection)] = false,
        [nameof(QualitySetup.Specular)] = true,
        [nameof(QualitySetup.Shadows)] = "RealTimeShadows",
        [nameof(QualitySetup.TextureQuality)] = 0,
        [nameof(QualitySetup.MSAA)] = 0,
        [nameof(QualitySetup.ShadowTextureSize)] = 1024,
        [nameof(QualitySetup.ObjectDetailReduction)] = 1,
        [nameof(QualitySetup.MaxLights)] = 0,
        [nameof(QualitySetup.BattleRenderSize)] = 720,
        [nameof(QualitySetup.MainMenuRenderSize)] = 10000,
        [nameof(QualitySetup.BattleTargetFps)] = 30,
        [nameof(QualitySetup.MainMenuTargetFps)] = 60,
    };

    public static void FetchLiveTuneSettings()
    {
        try
        {
            Services.RemoteTuning.Initialize(AppInfo.I?.BundleVersion ?? "", true, Defaults, TuningEndpoint.Sandbox);
            Services.RemoteTuning.Fetch(LiveTuneSettingsFetched);
        }
        catch (Exception error)
        {
            NLog.FatalError("Failed to fetch live tune settings " + error);
        }
    }

    // The values are compared directly, because creating a second QualitySetup would replace the active one.
    private static void LiveTuneSettingsFetched(IReadOnlyDictionary<string, object> values, int group)
    {
        var inForce = ToJson(key => typeof(QualitySetup).GetProperty(key)!.GetValue(QualitySetup.Instance));
        var tuned = ToJson(key => values.GetValueOrDefault(key) is { } value && value.GetType() == Defaults[key].GetType()
            ? value
            : Defaults[key]);
        AnalyticsZlTracker.EngineLiveTuneFetchStatus(inForce == tuned, inForce, tuned);
    }

    private static string ToJson(Func<string, object?> valueOf) =>
        JsonSerializer.Serialize(Defaults.Keys.ToDictionary(key => key, valueOf));
}
