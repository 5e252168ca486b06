using System.IO;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests the published program: a part of its content is packed, and it downloads the rest from the server.</summary>
public sealed class DownloadTests : IDisposable
{
    private const string Art = "ftue_art";
    private const string Warrior = "GameMechanics/Units/MeleeUnitSettings.xml";

    private static readonly (string, string, string) StrongerWarrior = (Warrior, "maxHealth=\"", "maxHealth=\"77");
    private static readonly (string, string, string) OtherArt =
        ("ArtPrefabs/Characters/Minions/Minion_Melee.xml", "<Object ", "<Object  ");

    private readonly Publisher publisher = new();

    private static IFetchableResource ArtBundle => Resource(Art);

    public void Dispose() => publisher.Dispose();

    [Theory]
    [InlineData("none", FetchStatus.DownloadedInFull)]
    [InlineData("first", FetchStatus.FromDeviceStorage)]
    [InlineData("all", FetchStatus.FromDeviceStorage)]
    public void Battle_works_with_content_from_bundles(string embed, FetchStatus art)
    {
        publisher.Pack(embed);
        FreshProgram.Run(() =>
        {
            using var play = Play.StartVeteran(publisher.Options);
            Assert.Equal((art, false), (ArtBundle.Status, Content.IsBuiltIn("ArtPrefabs/Characters/Minions/Minion_Melee")));
            play.Battle("Forest").Step(25);
            Assert.NotEmpty(SceneObject.FindComponents<MinionView>());
        });
    }

    /// <summary>The menu's other screens are loaded in advance only if the program draws pictures.</summary>
    [DisplayFact]
    public void New_player_needs_no_content_that_is_downloaded_later()
    {
        publisher.Pack("first");
        FreshProgram.Run(() =>
        {
            File.Delete(publisher.Served(1, "non_ftue_screens"));
            using var play = Play.Start(publisher.Options with { Veteran = false, Tutorials = true, Pictures = true });
            play.Learn(1).Wait("MainScreen/Battle").Step(3);
            SettingsPopup.Show();
            play.Tap("Write to us").Wait("HelpshiftPopup");
        });
    }

    [Theory]
    [InlineData(false, FetchStatus.Patched)]
    [InlineData(true, FetchStatus.DownloadedInFull)]
    public void New_content_version_is_patched_and_its_records_are_used(bool patchIsWrong, FetchStatus status)
    {
        publisher.Pack();
        FreshProgram.Run(() => Play.StartVeteran(publisher.Options).Dispose());
        publisher.Pack("none", StrongerWarrior, OtherArt);
        var former = publisher.Version(1);
        var latest = publisher.Version(2);
        if (patchIsWrong)
        {
            File.WriteAllBytes(
                publisher.Served(2, $"{Art}-{former}-{latest}.patch"), BundleWriter.Compress(Delta.Create([], "wrong"u8)));
        }
        FreshProgram.Run(() =>
        {
            using var play = Play.StartVeteran(publisher.Options);
            Assert.Equal(status, ArtBundle.Status);
            Assert.Equal(patchIsWrong, ArtBundle.DownloadedBytes > new FileInfo(publisher.Served(2, Art)).Length / 10);
            Assert.StartsWith("77", $"{HealthOfWarrior}");
            play.Until(
                () => Directory.GetFiles(publisher.Data, $"{former}", SearchOption.AllDirectories).Length == 0,
                "the old files to go");
        });
    }

    [Fact]
    public void Patched_raw_file_is_used_whatever_its_checksum()
    {
        const string Bank = "Audio/Init";
        publisher.Pack();
        FreshProgram.Run(() => Play.StartVeteran(publisher.Options).Dispose());
        publisher.Pack();
        var file = publisher.Served(2, ContentPaths.ManifestName);
        var manifest = CDNManifest.Parse(File.ReadAllText(file));
        manifest.RawData.Single(raw => raw.BundleName == Bank).CRC++;
        File.WriteAllText(file, manifest.ToJson());
        FreshProgram.Run(() =>
        {
            using var play = Play.StartVeteran(publisher.Options);
            Assert.Equal(FetchStatus.Patched, Resource(Bank).Status);
        });
    }

    [Fact]
    public void Nothing_is_downloaded_on_a_mobile_network_before_the_player_agrees()
    {
        publisher.Pack();
        FreshProgram.Run(() =>
        {
            using var play =
                Play.Start(publisher.Options with { Veteran = true, BeforeStart = () => Services.Network = new MobileNetwork() });
            play.Wait("Download needed").Step(3);
            Assert.Equal((FetchStatus.NotStarted, 0), (ArtBundle.Status, ArtBundle.Progress));
            play.Tap("Download").Wait("MainMenu");
            Assert.Equal(FetchStatus.DownloadedInFull, ArtBundle.Status);
        });
    }

    [Fact]
    public void Newer_records_of_the_server_replace_local_files()
    {
        publisher.Pack();
        publisher.Pack("none", StrongerWarrior);
        FreshProgram.Run(() =>
        {
            using var play = Play.StartVeteran(publisher.Options with { Package = null, ServedContent = publisher.Packed });
            Assert.StartsWith("77", $"{HealthOfWarrior}");
        });
    }

    [Fact]
    public void Newer_records_of_the_server_replace_installed_ones()
    {
        using var update = new Publisher();
        update.Pack();
        update.Pack("none", StrongerWarrior);
        var served = update.Packed;
        publisher.Pack("all");
        FreshProgram.Run(() =>
        {
            using var play = Play.StartVeteran(publisher.Options with { ServedContent = served });
            Assert.StartsWith("77", $"{HealthOfWarrior}");
        });
    }

    [Fact]
    public void Login_with_newer_records_replaces_all_old_ones()
    {
        publisher.Pack();
        FreshProgram.Run(() =>
        {
            using var play = Play.StartVeteran(publisher.Options with { Package = null, ServedContent = publisher.Packed });
            publisher.Pack("none", StrongerWarrior);
            var latest = publisher.Version(2);
            play.StopServer().StartServer().Wait("Connection lost").Tap("OK")
                .Until(() => GameMechanicsLoader.LoadedVersion == latest && Play.Scene == "MainMenu", "the new records");
            Assert.NotEmpty(QuestModel.Instance.ActiveQuests);
            Assert.All(QuestModel.Instance.ActiveQuests, quest => Assert.Same(Quest.ById(quest.Id), quest.Settings));
        });
    }

    /// <summary>The news arrive while the old records are unloaded and the new ones are not loaded yet.</summary>
    [Fact]
    public void New_player_has_no_unread_news_after_newer_records_were_loaded()
    {
        publisher.Pack();
        FreshProgram.Run(() =>
        {
            using var play = Play.Start(
                publisher.Options with { Package = null, ServedContent = publisher.Packed, Veteran = false, Tutorials = true });
            play.Learn(1);
            publisher.Pack("none", StrongerWarrior);
            var latest = publisher.Version(2);
            play.StopServer().StartServer().Wait("Connection lost").Tap("OK")
                .Until(() => GameMechanicsLoader.LoadedVersion == latest && Play.Scene == "MainMenu", "the new records");
            Assert.NotEmpty(CommunityNewsModel.Instance.CommunityNews);
            Assert.Equal(0, CommunityNewsModel.Instance.NumOfUnreadMsgs);
        });
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("damaged")]
    [InlineData("cut")]
    [InlineData("no room")]
    [InlineData("no manifest")]
    public void Failed_download_asks_the_player_and_can_be_repeated(string fault)
    {
        publisher.Pack();
        FreshProgram.Run(() =>
        {
            var file = publisher.Served(1, fault == "no manifest" ? ContentPaths.ManifestName : Art);
            var good = File.ReadAllBytes(file);
            using var play = Play.Start(publisher.Options);
            var cached = NCache.UrlToAbsoluteCachePath(
                $"http://127.0.0.1/content/{Path.GetRelativePath(publisher.Packed, file)}", publisher.Version(1))!;
            ApplyFault(fault, file, good, cached);

            play.Wait("AlertPopup");
            Assert.False(File.Exists(cached) || File.Exists(cached + PendingFile.TempExtension));
            if (fault != "no manifest")
                Assert.Matches("[1-9][0-9]%", play.Read("Percent"));

            File.WriteAllBytes(file, good);
            if (fault == "no room")
                File.Delete(Path.GetDirectoryName(cached)!);
            play.Tap("Confirm").Wait("MainMenu");
        });
    }

    [Theory]
    [InlineData(FaultKind.Cut)]
    [InlineData(FaultKind.Delay)]
    public void Download_that_fails_once_is_repeated_silently(FaultKind kind)
    {
        publisher.Pack();
        FreshProgram.Run(() =>
        {
            using var play = Play.Start(publisher.Options);
            play.Until(() => CdnManifestFetcher.IsDone, "the manifest");
            play.FaultInjector.Plan(new ServerStep("web", 0), new Fault(kind));
            play.Until(() => Play.Scene == "MainMenu", "the menu", seconds: 300);
        });
    }

    private static IFetchableResource Resource(string name) =>
        AssetBundlesZl.Instance.FetcherFirstRun.RequestedResources.Single(resource => resource.Name == name);

    private static int HealthOfWarrior => (int)Models.Game.Settings.GetUnitSetting(UnitType.Melee)!.MaxHealth;

    private static void ApplyFault(string fault, string file, byte[] good, string cached)
    {
        if (fault == "missing")
        {
            File.Delete(file);
        }
        else if (fault == "no room")
        {
            File.WriteAllText(
                Directory.CreateDirectory(Path.GetDirectoryName(Path.GetDirectoryName(cached))!).FullName + "/" + Art,
                "in the way");
        }
        else
        {
            File.WriteAllBytes(file, fault == "damaged" ? BundleWriter.Compress([1, 2, 3]) : good[..(good.Length / 2)]);
        }
    }

    private sealed class MobileNetwork : INetwork
    {
        public NetworkReachability Look() => NetworkReachability.ReachableViaCarrierDataNetwork;
    }
}
