using System.IO;
using System.Linq;

namespace Gloamcraft.Game.Tests;

public sealed class AbandonedBattleTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("abandoned-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private PlayOptions Options => new() { DataFolder = folder, Pictures = false };

    private int FightAndEndProgram(TimeSpan away) => FreshProgram.Run(() =>
    {
        var play = Play.StartVeteran(Options).Tap("Battle").BattleStarted().Fight(3);
        var rating = UserModel.Instance.Rating;
        play.Until(() => play.Server.Battles.Running.Single().WrittenTicks > 0, "the journal");
        play.Abandon(away);
        return rating;
    });

    [Fact]
    public void Ending_the_program_during_a_battle_loses_it_and_the_next_start_says_so()
    {
        var before = FightAndEndProgram(TimeSpan.FromHours(1));
        FreshProgram.Run(() =>
        {
            using var play = Play.StartVeteran(Options).Wait("Defeat").Tap("OK");
            Assert.InRange(UserModel.Instance.Rating, before - 20, before - 1);
            Assert.Single(UserModel.Instance.BattleHistory);
        });
    }
}
