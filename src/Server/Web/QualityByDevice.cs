using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>
/// Chooses the quality settings by the client's graphics device. Integrated graphics get fewer pixels than graphics cards. The
/// operator's settings take precedence. Clients that render on the processor always get the simplest quality.
/// </summary>
[StoredAs("QualityByDevice")]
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

    /// <summary>
    /// For integrated graphics. The cost of lights, glow and reflections grows with the number of pixels, and multisampling costs
    /// most.
    /// </summary>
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

    public void Handle(SettingsAsked asked)
    {
        // Clients without graphics send no device name.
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
