using System.Linq;
using System.Net;
using System.Net.Http;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class PretendPurchaseTests : IDisposable
{
    private readonly HttpClient http = new();
    private readonly TestWorld world = new(options => options with
    {
        AllowsPretendPurchases = true,
        MakesVeterans = true,
        PaymentSettings = Content.Load<string>("Settings/Payments")!,
    });

    public void Dispose()
    {
        http.Dispose();
        world.Dispose();
    }

    private string PaymentIdOf(string name)
    {
        using var client = new TestClient(world.Server.WorldPort);
        return client.Login(TestClient.Guest(name), true)!.paymentId;
    }

    private async Task<HttpStatusCode> Post(string paymentId, string product, string number, long deal = 0)
    {
        var proof = new PurchaseProof { paymentId = paymentId, productId = product, purchaseNumber = number, dealId = deal };
        using var answer = await http.PostAsync(world.Server.WebRoot + "/billing", new StringContent(JsonText.Write(proof)));
        return answer.StatusCode;
    }

    private async Task<Dictionary<string, int>> WaitsOf(string paymentId, string? product = null)
    {
        var proof = new PurchaseProof { paymentId = paymentId, productId = product, purchaseNumber = "again" };
        var question = new StringContent(JsonText.Write(proof));
        using var answer = await http.PostAsync(world.Server.WebRoot + "/billing", question);
        return JsonText.Read<Dictionary<string, int>>(await answer.Content.ReadAsStringAsync())!;
    }

    private async Task<int> ListedProducts()
    {
        using var answer = await http.PostAsync(world.Server.SettingsUrl, new StringContent("action=2"));
        return JsonNode.Parse(await answer.Content.ReadAsStringAsync())!["Payments"]!["GooglePayment"]!["OffersV3"]!.AsArray()
            .Count;
    }

    [Fact]
    public async Task Purchase_is_credited_once_and_only_if_the_server_allows_it()
    {
        var id = PaymentIdOf("ann");
        Assert.Equal((3, HttpStatusCode.OK), (await ListedProducts(), await Post(id, "gems_week", "a")));
        world.Restart();
        var ann = world.Join("ann");
        ann.Client.TakePushes();
        Assert.Equal((HttpStatusCode.OK, HttpStatusCode.OK), (await Post(id, "gems_week", "a"), await Post(id, "gems_day", "b")));
        Assert.Equal([5050], ann.Pushed<Wallet>(MessageCodeZL.WALLET_BROADCAST).Select(wallet => wallet.hardCurrency));

        world.Restart(options => options with { AllowsPretendPurchases = false });
        Assert.Equal((0, HttpStatusCode.Forbidden), (await ListedProducts(), await Post(id, "gems_week", "c")));
        Assert.Equal(5050, ann.Wallet.hardCurrency);
    }

    [Fact]
    public async Task Free_gem_packs_can_be_taken_once_per_day_week_or_month()
    {
        var id = PaymentIdOf("ann");
        var gems = new List<int>();
        foreach (var days in new[] { 0, 1, 6, 23 })
        {
            world.Pass(TimeSpan.FromDays(days));
            foreach (var product in new[] { "gems_day", "gems_week", "gems_month", "gems_day" })
                await Post(id, product, $"{product} {days} {gems.Count}");
            gems.Add(world.Join("ann").Wallet.hardCurrency - 5000);
        }
        Assert.Equal([150, 160, 210, 360], gems);
    }

    [Fact]
    public async Task Server_tells_to_the_second_when_a_free_pack_is_available_again()
    {
        var id = PaymentIdOf("ann");
        Assert.Empty(await WaitsOf(id));
        await Post(id, "gems_week", "a");
        var wait = Assert.Single(await WaitsOf(id));
        Assert.Equal("gems_week", wait.Key);
        // A refusal contains the waiting times, too.
        Assert.Equal([wait.Key], (await WaitsOf(id, "gems_week")).Keys);

        world.Pass(TimeSpan.FromSeconds(wait.Value - 2));
        Assert.Equal(HttpStatusCode.Forbidden, await Post(id, "gems_week", "b"));
        world.Pass(TimeSpan.FromSeconds(2));
        Assert.Equal((0, HttpStatusCode.OK), ((await WaitsOf(id)).Count, await Post(id, "gems_week", "b")));
    }

    [Fact]
    public async Task Purchase_with_an_invalid_payer_product_or_deal_is_refused()
    {
        var id = PaymentIdOf("ann");
        var other = PaymentIdOf("ben");
        var forged = id.Split('-')[0] + "-" + other.Split('-')[1];
        Assert.Equal(HttpStatusCode.Forbidden, await Post(forged, "gems_day", "a"));
        Assert.Equal(HttpStatusCode.Forbidden, await Post(id, "gems_9999", "a"));
        // This offer costs gems, not money.
        Assert.Equal(HttpStatusCode.Forbidden, await Post(id, "gems_day", "a", deal: 1));
        Assert.Equal(HttpStatusCode.BadRequest, await Post(id, "gems_day", ""));
        Assert.Equal(5000, world.Join("ann").Wallet.hardCurrency);
        // After a refusal, the purchase number can be used again.
        await Post(id, "gems_day", "a");
        Assert.Equal(5010, world.Join("ann").Wallet.hardCurrency);
    }
}
