using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// The program can lose or replace its stored login in many ways. Whatever is stored, and whatever has happened to the accounts
/// meanwhile, both players of a computer must be able to play.
/// </summary>
public sealed class PlayersOfComputerTests
{
    public enum OwnPlayer
    {
        None,
        InFirstLesson,
        Experienced,
    }

    private enum StoredLogin
    {
        None,
        OfOwnPlayer,
        OfVisitor,
        OfAnotherServer,
    }

    private enum SignedIn
    {
        Nobody,
        OwnPlayer,
        Visitor,
    }

    private enum Event
    {
        None,
        OwnPlayerIsBanned,
        VisitorIsBanned,
        OwnPlayerPlaysElsewhere,
        VisitorPlaysElsewhere,
        VisitorHasNewPassword,
        VisitorHasLeftTheCircle,
    }

    [Theory]
    [InlineData(OwnPlayer.None, true)]
    [InlineData(OwnPlayer.InFirstLesson, true)]
    [InlineData(OwnPlayer.Experienced, true)]
    [InlineData(OwnPlayer.None, false)]
    [InlineData(OwnPlayer.Experienced, false)]
    public void Both_players_of_a_computer_stay_in_reach(OwnPlayer own, bool hasCircles) => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new PlayOptions
        {
            Pictures = false,
            Tutorials = true,
            AtServer = options => options with { HasCircles = hasCircles },
        });
        play.Until(() => BattleMaster.Instance is { Simulator.BattleHasStarted: true }, "the first lesson");
        var number = 0;
        List<string> faults = [];
        foreach (var (login, signedIn, happened) in
            from login in Enum.GetValues<StoredLogin>()
            from signedIn in Enum.GetValues<SignedIn>()
            from happened in Enum.GetValues<Event>()
            where own != OwnPlayer.None || login != StoredLogin.OfOwnPlayer && happened != Event.OwnPlayerIsBanned
            where own == OwnPlayer.Experienced || signedIn != SignedIn.OwnPlayer && happened != Event.OwnPlayerPlaysElsewhere
            select (login, signedIn, happened))
        {
            try
            {
                Try(new SharedComputer(play, ++number), own, login, signedIn, happened);
            }
            catch (PlayException error)
            {
                faults.Add($"{login}, {signedIn}, {happened}: {error.Message}");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });

    private static void Try(SharedComputer computer, OwnPlayer own, StoredLogin login, SignedIn signedIn, Event happened)
    {
        using var _ = computer;
        if (own != OwnPlayer.None)
            computer.RegisterOwn(own == OwnPlayer.Experienced);
        if (signedIn != SignedIn.Nobody)
            computer.SignIn(signedIn == SignedIn.Visitor ? computer.Visitor : computer.Own);
        if (login == StoredLogin.OfAnotherServer)
            computer.StoreForeignLogin(computer.Visitor);
        else if (login != StoredLogin.None)
            computer.StoreLogin(login == StoredLogin.OfVisitor ? computer.Visitor : computer.Own);

        switch (happened)
        {
            case Event.OwnPlayerIsBanned or Event.VisitorIsBanned:
                computer.Ban(happened == Event.VisitorIsBanned ? computer.Visitor : computer.Own);
                break;
            case Event.OwnPlayerPlaysElsewhere or Event.VisitorPlaysElsewhere:
                computer.PlayElsewhere(happened == Event.VisitorPlaysElsewhere ? computer.Visitor : computer.Own);
                break;
            case Event.VisitorHasNewPassword:
                computer.RenewPassword();
                break;
            case Event.VisitorHasLeftTheCircle:
                computer.LeaveCircleAtHome();
                break;
        }

        computer.Restart();
        if (happened is not (Event.OwnPlayerIsBanned or Event.OwnPlayerPlaysElsewhere))
            computer.Reach(isVisitor: false);
        if (happened is not (Event.VisitorIsBanned or Event.VisitorPlaysElsewhere or Event.VisitorHasLeftTheCircle))
            computer.Reach(isVisitor: true);
    }
}
