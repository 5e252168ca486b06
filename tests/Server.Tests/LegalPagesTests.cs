using System.Net.Http;
using System.Text.Json.Nodes;
using System.Threading.Tasks;

namespace Gloamcraft.Server.Tests;

public sealed class LegalPagesTests
{
    [Fact]
    public async Task Settings_link_to_built_in_legal_pages_unless_the_operator_names_others()
    {
        using var server = GameServer.Start(new ServerOptions
        {
            Mechanics = new NoMechanics(),
            Log = static _ => { },
            GeneralSettings = """{"OptionalModules":{"TermsOfServiceURL":"https://example.org"}}""",
        });
        using var http = new HttpClient();
        using var form = new FormUrlEncodedContent([new("action", "1")]);
        using var settings = await http.PostAsync(server.SettingsUrl, form);
        var links = JsonNode.Parse(await settings.Content.ReadAsStringAsync())!["OptionalModules"]!;
        Assert.Equal("https://example.org", (string?)links["TermsOfServiceURL"]);

        var page = (string)links["PrivacyURL"]!;
        Assert.Contains("<h1>Privacy</h1>", await http.GetStringAsync(page));
        http.DefaultRequestHeaders.Add("Accept-Language", "vi-VN,vi;q=0.9,en;q=0.5");
        Assert.Contains("<h1>Quyền riêng tư</h1>", await http.GetStringAsync(page));
        Assert.Contains("<h1>Điều khoản</h1>", await http.GetStringAsync(page.Replace("privacy", "terms")));
        Assert.Contains("<h1>Privacy</h1>", await http.GetStringAsync(page + "?language_code=en_US"));
    }
}
