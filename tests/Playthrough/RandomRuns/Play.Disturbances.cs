using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Adds disturbances to the random player's actions: something else happens while a button is held or a card is dragged, or just
/// after it, during an animation or a purchase.
/// </summary>
public sealed partial class Play
{
    private const int DisturbancesInAHundred = 12;
    private const int OtherButton = 1;

    /// <summary>How much gold the server has pushed, in addition to the player's regular income.</summary>
    public int GoldPushed { get; private set; }

    [Step("resize", "makes the window smaller and wider, or restores its size")]
    public Play Resize()
    {
        var (width, height) = Window.PixelHeight < options.Height
            ? (options.Width, options.Height) : (options.Width * 3 / 4, options.Height * 2 / 3);
        Window.Resize(width, height);
        return Step(FrameTime);
    }

    [Step("window WIDTH HEIGHT", "changes the window's size, and waits until the screen has adapted")]
    public Play ResizeWindow(int width, int height)
    {
        Window.Resize(width, height);
        return Until(() => (Window.PixelWidth, Window.PixelHeight) == (width, height), "the window's new size").Step(0.5);
    }

    [Step("other-button", "clicks the right mouse button at the pointer")]
    public Play ClickOtherButton()
    {
        Input.ReportButton(OtherButton, true);
        Frame();
        Input.ReportButton(OtherButton, false);
        return Step(FrameTime);
    }

    [Step("pushed SEED", "the server pushes something: gold, an event, mail, a guild's invitation or a challenge")]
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

    /// <summary>
    /// Allows the errors that are logged correctly when a download or the connection to a battle is interrupted.
    /// </summary>
    private Play ExpectCutLines() =>
        ExpectCutDownloads().Expect("Expected connect but got: Disconnected").Expect("Battle failed!");

    private Play ExpectCutDownloads() => Expect("Expected status code 200 but 0").Expect("Expected status code 201 but 0")
        .Expect("Dynamic settings not fetched");

    /// <summary>Taps or drags, sometimes with a disturbance.</summary>
    private void Handle(string action, Vector2 from, Vector2 to, Random random, Action<string> tell)
    {
        var disturbance = random.Next(100) < DisturbancesInAHundred ? ChooseDisturbance(random) : (Name: "", Happen: () => { });
        var isHeld = random.Next(3) > 0;
        tell(disturbance.Name == "" ? action : $"{action}, {(isHeld ? "meanwhile" : "then")} {disturbance.Name}");
        Press(from);
        if (to != from)
            Move((from + to) / 2);
        if (isHeld)
            disturbance.Happen();
        if (to != from)
            Move(to);
        Release();
        if (!isHeld)
            disturbance.Happen();
    }

    /// <summary>Sessions are ended rarely, because a new login hides any differences from before.</summary>
    private (string Name, Action Happen) ChooseDisturbance(Random random)
    {
        var number = random.Next(1000);
        return (number / 10) switch
        {
            < 40 => ("back", () => Back()),
            < 55 => ("other-button", () => ClickOtherButton()),
            < 70 => ("wheel", () => TurnWheel(number % 7 - 3)),
            < 83 => ("resize", () => Resize()),
            // An external server cannot be controlled. While breaks are simulated that must not end a session, none is ended here
            // either.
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
