using System.Linq;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Checks that the client, which changes its copy of the player's state by its own rules, agrees with the server's stored state.
/// </summary>
public sealed class DriftTests
{
    private const int Rounds = 3, ActionsInARound = 120;

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void Client_and_server_state_agree_after_random_actions(int seed, bool isVeteran) => FreshProgram.Run(() =>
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
            // A new login would have replaced the client's state and hidden any differences.
            Assert.Equal(login, LoginModel.Instance.Secret);
            UserModel.Instance.GiveUnrevealedCards();
            var held = ClientState.Of(play);
            run.RestartServerAndLogIn();
            var difference = ClientState.Compare(held, ClientState.Of(play));
            Assert.True(
                difference == null, $"{difference}\nAfter: {string.Join(", ", run.Done.TakeLast(ActionsInARound))}");
        }
        // A new player cannot use every feature.
        if (isVeteran)
            Assert.Empty(run.NeverDone);
    });
}
