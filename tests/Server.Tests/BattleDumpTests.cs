using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Text.Json.Nodes;
using System.Threading.Tasks;

namespace Gloamcraft.Server.Tests;

public sealed class BattleDumpTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("gloamcraft");
    private readonly HttpClient http = new();
    private readonly TestWorld world;

    public BattleDumpTests() => world = new(options => options with { DumpFolder = folder.FullName });

    public void Dispose()
    {
        world.Dispose();
        http.Dispose();
        folder.Delete(true);
    }

    private async Task<string> Address()
    {
        using var form = new FormUrlEncodedContent([new("action", "1")]);
        using var answer = await http.PostAsync(world.Server.SettingsUrl, form);
        return (string)JsonNode.Parse(await answer.Content.ReadAsStringAsync())!["Locations"]!["OutOfSyncUploadUrl"]!;
    }

    private async Task<HttpStatusCode> Send(string address, string battle, string data)
    {
        using var form = new FormUrlEncodedContent([new("battleId", battle), new("tick", "00040"), new("data", data)]);
        using var answer = await http.PostAsync(address, form);
        return answer.StatusCode;
    }

    [Fact]
    public async Task Diverged_battle_accepts_one_state_dump_per_player_and_the_newest_hundred_are_kept()
    {
        foreach (var number in Enumerable.Range(100, 100))
            await File.WriteAllTextAsync(Path.Combine(folder.FullName, $"battle-20290101-000{number}.txt"), "");
        using TestBattler ann = new(world.Server, "ann", false), ben = new(world.Server, "ben", false);
        ann.Meet(ben);
        var address = await Address();
        var battle = ann.Info.id!;
        var state = new string('{', 200_000);
        Assert.EndsWith("/oos/upload.php", address);
        Assert.Equal(HttpStatusCode.Forbidden, await Send(address, battle, state));

        ann.SendHash(20, 1);
        ben.SendHash(20, 2);
        foreach (var sent in new[] { HttpStatusCode.OK, HttpStatusCode.OK, HttpStatusCode.Forbidden })
            Assert.Equal(sent, await Send(address, battle, state));
        Assert.Equal(HttpStatusCode.Forbidden, await Send(address, "../battle", state));

        var files = folder.GetFiles().OrderBy(file => file.Name, StringComparer.Ordinal).ToList();
        Assert.Equal((100, "battle-20290101-000102.txt"), (files.Count, files[0].Name));
        var text = await File.ReadAllTextAsync(files[^1].FullName);
        Assert.StartsWith($"battleId: {battle}", text);
        Assert.EndsWith(state, text.TrimEnd());
    }
}
