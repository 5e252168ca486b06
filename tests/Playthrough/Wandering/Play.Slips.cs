using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Clumsy hands and bad moments: something else happens while a button is held or a card is dragged, or right after, while
/// a popup moves and a purchase waits.
/// </summary>
public sealed partial class Play
{
    private const int SlipsInAHundred = 12;
    private const int OtherButton = 1;

    /// <summary>Presents of the server, which no rule of the game explains.</summary>
    public int GoldPushed { get; private set; }

    [Step("resize", "the window shrinks by a third; the next time it grows back")]
    public Play Resize()
    {
        Screen.SetHeight(Screen.Height < Screen.FullHeight ? 0 : Screen.FullHeight * 2 / 3);
        return Step(FrameTime);
    }

    [Step("other-button", "the mouse's other button is clicked where the pointer is")]
    public Play ClickOtherButton()
    {
        Input.ReportButton(OtherButton, true);
        Frame();
        Input.ReportButton(OtherButton, false);
        return Step(FrameTime);
    }

    [Step("pushed SEED", "the server has news for the player: gold, an event, mail, a guild's invitation, a challenge")]
    public Play Push(int seed)
    {
        if (!SessionZl.GameworldServer.IsConnected || !LoginModel.Instance.IsLoggedIn)
            return Step(FrameTime);
        if (seed % 5 == 4)
            return Client.MainScreenController.Instance != null ? Challenged("Stranger") : Step(FrameTime);
        ChangeOnServer(player =>
        {
            switch (seed % 5)
            {
                case 0:
                    GoldPushed++;
                    return player.Grant(Rewards.Gold(1)).Count > 0;
                case 1:
                    LiveEvents.Tell(player);
                    return true;
                case 2:
                    player.Transaction.Raise(new LanguageChosen(player));
                    return true;
                default:
                    return Guild.All(player.Transaction) is [var guild, ..]
                        && guild.Invite(player.Transaction.Find(guild.LeaderId)!, player);
            }
        });
        return Step(FrameTime);
    }

    /// <summary>These say truly that a download or the line to a battle was cut off.</summary>
    private Play ExpectCutLines() =>
        Expect("Expected status code 200 but 0").Expect("Expected status code 201 but 0")
            .Expect("Dynamic settings not fetched").Expect("Expected connect but got: Disconnected").Expect("Battle failed!");

    /// <summary>Taps or drags, and now and then something comes between.</summary>
    private void Handle(string deed, Vector2 from, Vector2 to, Random random, Action<string> tell)
    {
        var slip = random.Next(100) < SlipsInAHundred ? ChooseSlip(random) : (Name: "", Happen: () => { });
        var isHeld = random.Next(3) > 0;
        tell(slip.Name == "" ? deed : $"{deed}, {(isHeld ? "meanwhile" : "then")} {slip.Name}");
        Press(from);
        if (to != from)
            Move((from + to) / 2);
        if (isHeld)
            slip.Happen();
        if (to != from)
            Move(to);
        Release();
        if (!isHeld)
            slip.Happen();
    }

    /// <summary>The line seldom breaks, since a new login hides what has drifted before it.</summary>
    private (string Name, Action Happen) ChooseSlip(Random random)
    {
        var number = random.Next(1000);
        return (number / 10) switch
        {
            < 40 => ("back", () => Back()),
            < 55 => ("other-button", () => ClickOtherButton()),
            < 70 => ("wheel", () => TurnWheel(number % 7 - 3)),
            < 83 => ("resize", () => Resize()),
            // Somebody else's server does nothing on purpose, and where no break may cost a session, none is ended.
            _ when server == null || number >= 980 && breaks != null => ("back", () => Back()),
            < 98 => ($"pushed {number}", () => Push(number)),
            98 => ("clock 1", () => ExpectCutLines().Sleep(1)),
            _ => ("cut-line", () => ExpectCutLines().EndSession()),
        };
    }

    private void TurnWheel(int notches)
    {
        Input.ReportWheel(0, notches);
        Frame();
    }
}
