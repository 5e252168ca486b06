using System.IO;
using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests starting with damaged files from an earlier run.</summary>
public sealed class DamagedDataTests : IDisposable
{
    private readonly Publisher publisher = new();

    public void Dispose() => publisher.Dispose();

    [Theory]
    [InlineData(Damage.Empty)]
    [InlineData(Damage.Flipped)]
    public void Damaged_local_data_is_reported_once_and_the_player_keeps_the_account(Damage damage)
    {
        publisher.Pack();
        var player = FreshProgram.Run(() => Visit());
        var preferences = Path.Combine(publisher.Data, "preferences.json");
        // The guest's login is stored in the preferences and in a file of its own. Either is enough.
        foreach (var file in Directory.GetFiles(publisher.Data, "*", SearchOption.AllDirectories)
            .Where(file => Path.GetFileName(file) is not ("server.db" or "device-id" or "playthrough-clock")))
        {
            damage.DoTo(file);
        }
        var damaged = File.ReadAllBytes(preferences);

        Assert.Equal(player, FreshProgram.Run(() => Visit("Your settings could not be read", "downloaded files were damaged")));

        Assert.Equal(damaged, File.ReadAllBytes(Assert.Single(Directory.GetFiles(publisher.Data, "preferences.unreadable*"))));
        Assert.Equal(player, FreshProgram.Run(() => Visit()));
    }

    [Fact]
    public void Failures_to_save_during_a_battle_are_reported_once_after_it() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Tap("Battle").BattleStarted();
        DataErrors.ReportUnsaved();
        play.Step(61);
        DataErrors.ReportUnsaved();
        Assert.False(play.Step(2).Sees(DataErrors.UnsavedTitle));

        BattleMaster.Instance.Surrender();
        play.Wait("Click to continue").Tap("700,60").Wait(DataErrors.UnsavedTitle).Tap("AlertPopup/Confirm").Step(2);
        Assert.False(play.Sees(DataErrors.UnsavedTitle));
    });

    private long Visit(params string[] told)
    {
        using var play = Play.Start(publisher.Options).Expect("analytics order value");
        foreach (var message in told)
        {
            Assert.Contains(message, play.Step(5).Read("Content/Message"));
            play.Tap("Confirm");
        }
        play.Wait("MainScreen/Battle");
        return LoginModel.Instance.UserId;
    }
}
