using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>
/// A graphics card draws in full, but for what the operator says otherwise. A client without one draws with its processor: it is
/// told to draw plainly, and follows the operator in all else.
/// </summary>
internal sealed class QualityByDevice : Feature, IListener<SettingsAsked>
{
    private static readonly string[] SoftwareRenderers =
        ["llvmpipe", "softpipe", "SwiftShader", "Basic Render", "Software Renderer"];

    private static readonly JsonObject Full = new()
    {
        ["MSAA"] = 4,
        ["ShadowTextureSize"] = 2048,
        ["BattleRenderSize"] = 1440,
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
        var drawsWithProcessor = Array.Exists(SoftwareRenderers, name => gpu.Contains(name, StringComparison.OrdinalIgnoreCase));
        var quality = asked.Section("QualitySettings").AsObject();
        foreach (var (name, value) in drawsWithProcessor ? Plain : Full)
        {
            if (drawsWithProcessor || !quality.ContainsKey(name))
                quality[name] = value!.DeepClone();
        }
    }
}
