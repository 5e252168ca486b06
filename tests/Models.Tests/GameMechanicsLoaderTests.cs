using System.Linq;
using System.Net;
using Gloamcraft.Battle;

namespace Gloamcraft.Models.Tests;

public class GameMechanicsLoaderTests : IDisposable
{
    private readonly Stage stage = new(content:
    [
        ("EconomySettings.xml", "<EconomySettings/>"),
        ("LevelSettings.xml", "<LevelSettings/>"),
        ("DataAssetSingletons/AssetBundleConfiguration.xml", "<AssetBundleConfiguration/>"),
    ]);
    private readonly HttpListener network = new();
    private readonly List<string> asked = [];
    private byte[]? answer;

    public GameMechanicsLoaderTests()
    {
        int port;
        using (var peer = new ScriptedPeer())
            port = peer.Port;
        network.Prefixes.Add($"http://127.0.0.1:{port}/");
        network.Start();
        new Thread(Serve) { IsBackground = true }.Start();
        ModelsProgram.RegisterContent();
        AssetBundleManager.SimulationMode = false;
        GameMechanicsLoader.UnloadMechanics();
        Assert.True(DynamicSettingsManager.Instance.LoadGeneralSettings(
            $$"""{ "Locations": { "CdnAddress": "http://127.0.0.1:{{port}}/" }, "Versions": { "GameMechanicsVersion": 57 } }""",
            false));
    }

    public void Dispose()
    {
        GameMechanicsLoader.UnloadMechanics();
        AssetBundleManager.SimulationMode = true;
        ModelsProgram.RegisterContent();
        _ = new VersionSettingsZL();
        _ = new LocationSettingsZL();
        network.Close();
        EngineObject.DestroyNow(AssetBundleConfiguration.I!);
        stage.Dispose();
    }

    private void Serve()
    {
        try
        {
            while (true)
            {
                var context = network.GetContext();
                lock (asked)
                    asked.Add(context.Request.Url!.AbsolutePath);
                var body = context.Request.Url!.AbsolutePath.Contains("/57/") ? answer : null;
                context.Response.StatusCode = body == null ? 404 : 200;
                context.Response.Close(body ?? [], false);
            }
        }
        catch (Exception error) when (error is HttpListenerException or InvalidOperationException)
        {
            // The test has ended.
        }
    }

    private GameMechanicsLoader.Status Fetch()
    {
        GameMechanicsLoader.Fetch();
        GameMechanicsLoader.Fetch();
        stage.Until(() => GameMechanicsLoader.GameMechanicsStatus != GameMechanicsLoader.Status.Started);
        return GameMechanicsLoader.GameMechanicsStatus;
    }

    private static byte[] CompressRecords() =>
        BundleWriter.Compress(BundleWriter.Write(Content.Files.Where(file => file.Name.EndsWith("Settings"))));

    [Fact]
    public void Download_that_arrives_after_a_change_of_version_is_ignored()
    {
        answer = CompressRecords();
        GameMechanicsLoader.Fetch();
        GameMechanicsLoader.UnloadMechanics();
        VersionSettingsZL.Instance!.GameMechanicsVersion = 58;
        Assert.Equal(GameMechanicsLoader.Status.Failed, Fetch());
    }

    [Fact]
    public void Downloaded_records_are_cached_and_damaged_ones_are_not()
    {
        Assert.Equal(GameMechanicsLoader.Status.Failed, Fetch());
        Assert.DoesNotContain(stage.Errors, error => error.Contains("game mechanics"));
        var good = CompressRecords();
        foreach (var bad in new byte[][] { [1, 2, 3], good[..(good.Length / 2)], BundleWriter.Compress([1, 2, 3]), [] })
        {
            answer = bad;
            Assert.Equal(GameMechanicsLoader.Status.Failed, Fetch());
        }
        Assert.Equal((5, 5), (GameMechanicsLoader.TryCount, asked.Count));
        answer = good;
        Assert.Equal(GameMechanicsLoader.Status.Complete, Fetch());
        Assert.Equal($"/Settings/GameMechanics/57/{AssetBundleManager.Paths.GetPlatformName()}/game_mechanics.gzip", asked[^1]);
        var first = SettingsProvider.DefaultProvider.EconomySettings;
        Assert.NotNull(first);
        Assert.Same(first, SettingsProvider.DefaultProvider.EconomySettings);

        answer = null;
        GameMechanicsLoader.UnloadMechanics();
        Assert.Equal(GameMechanicsLoader.Status.Complete, Fetch());
        Assert.Equal(6, asked.Count);
        Assert.NotSame(first, SettingsProvider.DefaultProvider.EconomySettings);

        GameMechanicsLoader.UnloadMechanics();
        VersionSettingsZL.Instance!.GameMechanicsVersion = 58;
        Assert.Equal(GameMechanicsLoader.Status.Failed, Fetch());
        Assert.Contains("/58/", asked[^1]);
    }
}
