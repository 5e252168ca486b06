using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

public sealed class DivergedBattleTests
{
    [Fact]
    public void Both_clients_upload_their_state_when_a_battle_diverges() => FreshProgram.Run(() =>
    {
        var folder = Directory.CreateTempSubdirectory("apart-");
        var options = LocalServer.Options() with { BattleTickMillis = 50, MakesVeterans = true, DumpFolder = folder.FullName };
        options.Mechanics!.MatchMakingSettings!.waitingBotOn = false;
        using var server = GameServer.Start(options);
        var address = new Uri(server.SettingsUrl).Authority;

        Task.WaitAll(Fight(address, folder.FullName, 1), Fight(address, folder.FullName, 0));

        var states = folder.GetFiles().Select(file => File.ReadAllText(file.FullName)).ToList();
        folder.Delete(recursive: true);
        Assert.Equal(2, states.Count);
        Assert.NotEqual(states[0].Split("\n\n")[1], states[1].Split("\n\n")[1]);
    });

    private static Task Fight(string address, string dumps, int damage) => FreshProgram.Start(() =>
    {
        using var play = Play.Start(new PlayOptions { Server = address, Pictures = false }).Expect("Dump out folder")
            .Tap("Battle").BattleStarted();
        Master.Simulator!.Controller.GetWizard(CreepOwner.LeftPlayer)!.MaxHealth += damage;
        play.Until(() => Directory.GetFiles(dumps).Length == 2, "the states of both");
    });
}
