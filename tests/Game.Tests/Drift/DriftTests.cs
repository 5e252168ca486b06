using System.Linq;

namespace Gloamcraft.Game.Tests;

/// <summary>The client changes its copy by its own arithmetic. The server must come to the same, and keep it.</summary>
public sealed class DriftTests
{
    private const int Rounds = 3, ActionsInARound = 120;

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_new_login_at_a_restarted_server_finds_what_the_models_held(int seed, bool isVeteran) => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new PlayOptions
        {
            Pictures = false,
            Veteran = isVeteran,
            Date = new DateTime(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc),
            AtServer = options => options with { Random = new Random(seed) },
        }).Wait("MainMenu");
        play.ForbidsDeadScreens = false;
        var run = new DriftRun(play, seed);
        for (var round = 0; round < Rounds; round++)
        {
            var login = LoginModel.Instance.Secret;
            for (var action = 0; action < ActionsInARound; action++)
                run.ActOnce();
            // A login on the way would have wiped out the drift.
            Assert.Equal(login, LoginModel.Instance.Secret);
            var held = Holdings.Of(play);
            run.RestartServerAndLogIn();
            var found = Holdings.Of(play);
            Assert.True(held.SequenceEqual(found), $"""
                Held:  {string.Join("\n       ", held.Except(found))}
                Found: {string.Join("\n       ", found.Except(held))}
                After: {string.Join(", ", run.Done.TakeLast(ActionsInARound))}
                """);
        }
        // A beginner does not reach every feature.
        if (isVeteran)
            Assert.Empty(run.NeverDone);
    });
}
