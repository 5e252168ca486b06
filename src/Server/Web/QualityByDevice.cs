using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>
/// A graphics card draws in full, and one that is built into the processor shows the same on fewer pixels; what the operator says
/// otherwise holds. A client without either draws with its processor: it is told to draw plainly, and follows the operator in all
/// else.
/// </summary>
internal sealed class QualityByDevice : Feature, IListener<SettingsAsked>
{
    private static readonly string[] SoftwareRenderers =
        ["llvmpipe", "softpipe", "SwiftShader", "Basic Render", "Software Renderer"];

    private static readonly string[] BuiltInCards =
    [
        "HD Graphics",
        "Iris",
        "Intel(R) Graphics",
        "Radeon Graphics",
        "Radeon(TM) Graphics",
        "Radeon Vega",
        "Adreno",
        "Mali",
        "V3D",
    ];

    private static readonly JsonObject Full = new()
    {
        ["MSAA"] = 4,
        ["ShadowTextureSize"] = 2048,
        ["BattleRenderSize"] = 1440,
    };

    /// <summary>Lights, glow and reflections cost by the pixel, and samples most of all: at most half as many.</summary>
    private static readonly JsonObject Modest = new()
    {
        ["MSAA"] = 2,
        ["ShadowTextureSize"] = 1024,
        ["BattleRenderSize"] = 1080,
    };

    private static readonly JsonObject Plain = new()
    {
        ["Shadows"] = "FakeShadows",
        ["MSAA"] = 0,
        ["MaxLights"] = 0,
        ["ObjectDetailReduction"] = 1,
        ["Normalmap"] = false,
        ["Reflections"] = false,
        ["BoxCorrection"] = false,
        ["OpticalFlow"] = false,
        ["Specular"] = false,
    };

    public void Hear(SettingsAsked asked)
    {
        // Who draws nothing names no device.
        if (asked.IsPayment || asked.Form["gpu"] is not { Length: > 0 } gpu)
            return;
        var drawsWithProcessor = IsAmong(SoftwareRenderers, gpu);
        var wanted = drawsWithProcessor ? Plain : IsAmong(BuiltInCards, gpu) ? Modest : Full;
        var quality = asked.Section("QualitySettings").AsObject();
        foreach (var (name, value) in wanted)
        {
            if (drawsWithProcessor || !quality.ContainsKey(name))
                quality[name] = value!.DeepClone();
        }
    }

    private static bool IsAmong(string[] devices, string gpu) =>
        Array.Exists(devices, name => gpu.Contains(name, StringComparison.OrdinalIgnoreCase));
}
