using System.IO;
using System.Net;
using System.Net.Http;
using System.Text.Json.Nodes;
using System.Threading.Tasks;

namespace Gloamcraft.Server.Tests;

public sealed class WebTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("gloamcraft");
    private readonly HttpClient http = new();
    private readonly GameServer server;

    public WebTests()
    {
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("content").FullName, "a b.txt"), "shared");
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("contents").FullName, "secret"), "secret");
        server = GameServer.Start(new ServerOptions
        {
            Mechanics = new NoMechanics(),
            Log = static _ => { },
            ContentFolder = Path.Combine(folder.FullName, "content"),
            GeneralSettings = """
                {
                    "Versions":{"Minimal":7}, "Locations":{"UpdateAddress":"there"},
                    "QualitySettings":{"MSAA":2,"BattleRenderSize":360,"BattleTargetFps":30}
                }
                """,
            PaymentSettings = """{"Payments":{}}""",
        });
    }

    public void Dispose()
    {
        server.Dispose();
        http.Dispose();
        folder.Delete(true);
    }

    private async Task<JsonNode> Settings(string action, string gpu = "")
    {
        using var form = new FormUrlEncodedContent([new("action", action), new("version", "29"), new("gpu", gpu)]);
        using var answer = await http.PostAsync(server.SettingsUrl, form);
        return JsonNode.Parse(await answer.Content.ReadAsStringAsync())!;
    }

    [Fact]
    public async Task Settings_contain_the_server_addresses_and_downloads_cannot_leave_their_folder()
    {
        var locations = (await Settings("1"))["Locations"]!;
        Assert.Equal(
            ("127.0.0.1", server.AccountPort, "there"),
            ((string?)locations["OverseerAddress"], (int)locations["OverseerPort"]!, (string?)locations["UpdateAddress"]));
        Assert.Equal("""{"Payments":{}}""", (await Settings("2")).ToJsonString());
        var content = (string)locations["CdnAddress"]!;
        Assert.Equal("shared", await http.GetStringAsync(content + "a%20b.txt"));
        foreach (var path in new[]
        {
            "..%2Fcontents%2Fsecret", "%2e%2e/contents/secret", "..%5Ccontents%5Csecret", "none", "", "%00", "a%20b.txt%00",
        })
        {
            using var refused = await http.GetAsync(content + path);
            Assert.True(refused.StatusCode is HttpStatusCode.NotFound or HttpStatusCode.BadRequest, path);
        }
    }

    [Theory]
    [InlineData("llvmpipe (LLVM 15.0.6, 256 bits)", 0, null, "FakeShadows")]
    [InlineData("Mesa Intel(R) UHD Graphics 620 (KBL GT2)", 2, 1024, null)]
    [InlineData("AMD Radeon Graphics (radeonsi, renoir, LLVM 15.0.6)", 2, 1024, null)]
    [InlineData("AMD Radeon RX 480 Graphics (polaris10, LLVM 15.0.6)", 2, 2048, null)]
    [InlineData("", 2, null, null)]
    public async Task Quality_depends_on_the_graphics_device_unless_the_operator_sets_it(
        string gpu, int samples, int? shadowSize, string? shadows)
    {
        var quality = (await Settings("1", gpu))["QualitySettings"]!;
        Assert.Equal(
            (360, 30, samples, shadowSize, shadows),
            ((int)quality["BattleRenderSize"]!, (int)quality["BattleTargetFps"]!, (int)quality["MSAA"]!,
                (int?)quality["ShadowTextureSize"], (string?)quality["Shadows"]));
    }
}
