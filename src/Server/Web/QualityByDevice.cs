using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>A client without a graphics card draws with its processor, and is told to draw plainly.</summary>
internal sealed class QualityByDevice : Feature, IListener<SettingsAsked>
{
    private static readonly string[] SoftwareRenderers =
        ["llvmpipe", "softpipe", "SwiftShader", "Basic Render", "Software Renderer"];

    public void Hear(SettingsAsked asked)
    {
        var gpu = asked.Form["gpu"] ?? "";
        if (asked.IsPayment || !Array.Exists(SoftwareRenderers, name => gpu.Contains(name, StringComparison.OrdinalIgnoreCase)))
            return;
        asked.Document["QualitySettings"] = new JsonObject
        {
            ["Shadows"] = "FakeShadows",
            ["MSAA"] = 0,
            ["MaxLights"] = 0,
            ["Normalmap"] = false,
            ["Reflections"] = false,
            ["BoxCorrection"] = false,
            ["OpticalFlow"] = false,
            ["Specular"] = false,
        };
    }
}
