using System.IO;
using System.Text.Json.Nodes;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Game.Tests;

[Collection(nameof(Serial))]
public class CommandLineTests
{
    private const string Archetypes =
        "UndefinedDeckType, ReaperRush, CorruptorRush, Magic, Catapult, SiegeGoblin, FireWitch, Abomination, "
        + "DoubleMana, HeadHuntress, BloodStalker, Stronghold, Brakk.";

    private static (int Code, string Output, string Errors) Run(params string[] words)
    {
        var output = Console.Out;
        var errors = Console.Error;
        using var written = new StringWriter();
        using var complained = new StringWriter();
        Console.SetOut(written);
        Console.SetError(complained);
        try
        {
            return (CommandLine.Run(words), written.ToString(), complained.ToString());
        }
        finally
        {
            Console.SetOut(output);
            Console.SetError(errors);
        }
    }

    [Theory]
    [InlineData("fly", "There is no command 'fly'. --help lists them.")]
    [InlineData("--fly", "'--fly' is not known here.")]
    [InlineData("--data folder check", "'check' comes before its options: game check --help")]
    [InlineData("--screen 10", "--screen needs a size such as 1280x800, not '10'.")]
    [InlineData("--screen", "--screen needs a value.")]
    [InlineData("shot", "The scene or template is missing.")]
    [InlineData("shot Root picture.jpg", "The picture is a PNG file, not 'picture.jpg'.")]
    [InlineData("--server localhost", "--server needs HOST:PORT, not 'localhost'.")]
    [InlineData("battle --left Catapult", "--right is missing. Valid are " + Archetypes)]
    [InlineData("battle --left catapultdeck --right Goblins", "There is no archetype 'Goblins'. Valid are " + Archetypes)]
    [InlineData(
        "battle --left Magic --right Magic --difficulty brutal",
        "There is no difficulty 'brutal'. Valid are Easy, Regular, Hard.")]
    [InlineData("battle --left Magic --right Magic --level 18", "--level needs a whole number from 1 to 17, not '18'.")]
    [InlineData("battle --left Magic --right Magic --left=Magic", "'--left=Magic' is one too many.")]
    [InlineData("server --address ::1", "--address needs an IPv4 address, not '::1'.")]
    [InlineData("server --data /", "--data needs a file, not the folder '/'.")]
    [InlineData("server --data /no/such/folder/players.db", "There is no folder '/no/such/folder'.")]
    [InlineData("server --content /no/such/folder", "There is no folder '/no/such/folder'.")]
    [InlineData("server --forget-password Ada", "--forget-password needs the database: --data FILE.")]
    [InlineData("server --ban Ada", "--ban needs the database: --data FILE.")]
    [InlineData("check /no/such/folder", "There is no folder '/no/such/folder'.")]
    public void Invalid_arguments_print_one_line_and_return_2(string call, string message)
    {
        var (code, output, errors) = Run(call.Split(' '));
        Assert.Equal((2, "", $"game: {message}{Environment.NewLine}"), (code, output, errors));
    }

    [Theory]
    [InlineData("--help", "check")]
    [InlineData("-h", "check")]
    [InlineData("shot --help", "--screen")]
    [InlineData("server -h", "--port")]
    [InlineData("--version", "Gloamcraft 1.")]
    public void Help_and_version_are_printed(string call, string mentions)
    {
        var (code, output, errors) = Run(call.Split(' '));
        Assert.Equal((0, ""), (code, errors));
        Assert.Contains(mentions, output);
    }

    [Theory]
    [InlineData("localhost:4700", "http://127.0.0.1:4700/settings")]
    [InlineData("play.example:80", "http://play.example/settings")]
    public void Server_address_is_converted_to_the_settings_URL(string given, string url) =>
        Assert.Equal(url, LocalServer.SettingsUrl(given));

    [Fact]
    public void Server_command_deletes_a_player()
    {
        var folder = Directory.CreateTempSubdirectory();
        var file = Path.Combine(folder.FullName, "players.db");
        var options = LocalServer.Options() with { DataFile = file, SkipsTutorials = true };
        using (var server = GameServer.Start(options))
        using (var client = new TestClient(server.WorldPort))
        {
            var ada = TestClient.StateIn(client.Login(TestClient.Guest("Ada"))).userInfo!;
            server.World.Transact(transaction => transaction.Find(ada.userId)!.Info.name = "Ada");
        }

        var (code, output, errors) = Run("server", "--data", file, "--delete", "ada");
        Assert.Equal((0, "Ada (player id 1) is deleted." + Environment.NewLine, ""), (code, output, errors));
        Assert.Contains("There is no player 'ada'.", Run("server", "--data", file, "--delete", "ada").Errors);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Server_command_keeps_running_battles_of_a_server_with_newer_content()
    {
        var folder = Directory.CreateTempSubdirectory();
        var file = Path.Combine(folder.FullName, "players.db");
        var options = LocalServer.Options() with { DataFile = file, SkipsTutorials = true };
        var settings = JsonNode.Parse(options.GeneralSettings)!;
        settings["Versions"]!["GameMechanicsVersion"] = (int)settings["Versions"]!["GameMechanicsVersion"]! + 1;
        options = options with { GeneralSettings = settings.ToJsonString() };
        long ada;
        using (var server = GameServer.Start(options))
        using (var client = new TestClient(server.WorldPort))
        {
            ada = TestClient.StateIn(client.Login(TestClient.Guest("Ada"))).userInfo!.userId;
            server.World.Transact(transaction =>
                server.Battles.Begin(BattleType.Multiplayer, transaction.Find(ada)!, default, null, default));
        }

        Assert.Contains("is in a battle", Run("server", "--data", file, "--delete", $"{ada}").Errors);
        using (var server = GameServer.Start(options))
            Assert.NotNull(server.Battles.ActiveBattleOf(ada));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Battle_command_reports_results_as_text_and_JSON()
    {
        var (code, output, errors) =
            Run("battle", "--left", "Brakk", "--right", "MagicDeck", "--count", "2", "--id", "x", "--json");
        Assert.Equal((0, ""), (code, errors));
        var report = JsonNode.Parse(output)!;
        Assert.Equal(2, (int)report["summary"]!["battles"]!);
        var (_, text, _) = Run("battle", "--left", "Brakk", "--right", "MagicDeck", "--id", "x-2");
        var second = report["battles"]![1]!;
        Assert.StartsWith($"x-2: {second["winner"]} wins, ", text);
        Assert.Contains($"{second["ticks"]} ticks, hash {second["hash"]}", text);
    }

    [Fact]
    public void Check_command_reports_each_fault_with_file_and_line()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(folder, "Bad.xml"), """
            <Object name="Bad">
              <Camera colour="1"/>
              <MeshRenderer material="No/Such/Material"/>
              <NoSuchThing/>
              <Camera depth="2"/>
            </Object>
            """);
        var (code, output, _) = Run("check", folder);
        Assert.Equal(1, code);
        Assert.Contains("Bad.xml(2)", output);
        Assert.Contains("Bad.xml(3)", output);
        Assert.Contains("Bad.xml(4)", output);
        Assert.EndsWith("Files: 1, faults: 3" + Environment.NewLine, output);
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("gift={1} cho [b]{0}", null)]
    [InlineData("", "Texts.txt(1): 'gift' is missing in Translations/vi_VN.")]
    [InlineData("gift=[b]{0} {1}\nold=Cũ", "Texts.txt(2): 'old' is no key")]
    [InlineData("gift=", "'gift' has no text.")]
    [InlineData("gift=[b]{0} {2}", "has the marks")]
    [InlineData("gift={0} {1}", "has the marks")]
    [InlineData("gift=[b]{0} {1} 日", "'日', which the font lacks.")]
    public void Check_command_compares_translations_with_English(string translation, string? fault)
    {
        var folder = Directory.CreateTempSubdirectory();
        const string English = "gift=[b]{0} gets {1}";
        foreach (var (language, texts) in new[] { ("Localizations", English), ("Translations/vi_VN", translation) })
            File.WriteAllText(Path.Combine(folder.CreateSubdirectory(language).FullName, "Texts.txt"), texts);

        var (code, output, _) = Run("check", folder.FullName);
        folder.Delete(recursive: true);
        Assert.Equal(fault == null ? 0 : 1, code);
        Assert.Contains(fault ?? "faults: 0", output);
    }

    [Fact]
    public void Check_command_finds_no_faults_in_the_games_content()
    {
        var (code, output, _) = Run("check");
        Assert.True(code == 0, output);
    }

    [Fact]
    public void Check_command_fails_for_an_empty_folder()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        Assert.Equal(1, Run("check", folder).Code);
        Directory.Delete(folder);
    }

    [DisplayTheory]
    [InlineData("Root", "")]
    [InlineData("AlertPopup", "")]
    [InlineData("ArtPrefabs/Effects/Parts/Glow", "game: The picture of 'ArtPrefabs/Effects/Parts/Glow' is empty.")]
    public void Shot_command_saves_a_picture_and_reports_an_empty_one(string shown, string complaint)
    {
        var file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName(), "root.png");
        var (code, _, errors) = Run("shot", shown, file, "--screen", "640x400");
        Assert.Equal((complaint == "" ? 0 : 1, complaint), (code, errors.Trim()));
        Assert.True(new FileInfo(file).Length > 1000);
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
    }

    [DisplayFact]
    public void Shot_command_draws_popups_in_full_screen_size()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory().FullName, "popup.png");
        Run("shot", "UIPrefabs/Popups/Arena/ArenaInfoPopup", file, "--screen", "640x400");
        using (var picture = SkiaSharp.SKBitmap.Decode(file))
            Assert.Equal((255, 255), (picture.GetPixel(5, 5).Alpha, picture.GetPixel(635, 395).Alpha));
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
    }
}
