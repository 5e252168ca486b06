using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Playthrough;

/// <summary>Simulates a player who acts at random.</summary>
public sealed partial class Play
{
    private const int MovesBetweenChecks = 250;

    /// <summary>The number of lines that a failure shows, which cover the last few minutes.</summary>
    private const int LinesOfLog = 300;

    /// <summary>Frames between two actions are as long as on a slow machine. That reduces the run's time to a third.</summary>
    private const double IdleFrameTime = 0.1;

    /// <summary>
    /// How many seconds pending changes may need: rewards are added when their animation ends, and a computer guild accepts an
    /// application after ten seconds.
    /// </summary>
    private const double SecondsToArrive = 12;

    /// <summary>
    /// How many seconds the effects of a fault may last: an answer can be delayed by sixteen, and a lost one times out after
    /// fifteen.
    /// </summary>
    private const double SecondsUntilFaultsAreOver = 32;

    private static readonly string[] TypedTexts =
        [
            "a", "Merlin\n", "[FF0000]red[-] {0} <b>", "  ", "\b\b\b", "Grüße, Привет, 日本語\n", new('W', 200),
            "' OR 1=1 --\n", "42\n",
        ];

    private BadNetwork? network;

    private static bool IsInTraining => LoginModel.Instance.IsLoggedIn && !TutorialsModel.Instance.AreAllTutorialBattlesFinished;

    [Step("wander SEED COUNT", "clicks, drags, types and goes back at random, with disturbances; does not quit the game")]
    public Play Wander(int seed, int count)
    {
        var random = new Random(seed);
        var trail = new Queue<string>();
        for (var move = 1; move <= count; move++)
        {
            try
            {
                ActAtRandom(random, action => trail.Enqueue($"  {move} at {Scene}: {action}"));
            }
            catch (Exception error) when (error is PlayException or LoggedErrorException)
            {
                throw new PlayException($"{error.Message}\nThe last moves:\n{string.Join('\n', trail)}");
            }
            if (trail.Count > 12)
                trail.Dequeue();
        }
        return this;
    }

    [Step("roam SEED COUNT", "wanders, and every 250 moves checks the way home and the client's state; plays tutorials")]
    public Play Roam(int seed, int count)
    {
        var random = new Random(seed);
        var report = new RandomRunReport();
        Framed += report.Note;
        try
        {
            for (var left = count; left > 0; left -= MovesBetweenChecks)
                RoamUntilNextCheck(random, Math.Min(left, MovesBetweenChecks), report);
        }
        catch (Exception error) when (error is PlayException or LoggedErrorException)
        {
            var faults = network == null ? "" : $"\nThe last network faults:\n{network.DescribeLatest()}";
            throw new PlayException($"{error.Message}\nThe last screens:\n{report.DescribeLatest()}{faults}"
                + $"\nThe end of the log:\n{string.Join('\n', TakeLog().TakeLast(LinesOfLog))}");
        }
        Framed -= report.Note;
        Console.WriteLine($"{report}, {network?.Count ?? 0} faults, {breaks?.Count ?? 0} breaks of the line, "
            + $"{rival?.Battles ?? 0} battles against a second player");
        return this;
    }

    [Step("bad-network SEED PERCENT", "from now on that share of all requests is lost, delayed, repeated or refused")]
    public Play UseBadNetwork(int seed, int percent)
    {
        network = new BadNetwork(seed, percent, time);
        FaultInjector.Unplanned = network.ChooseFault;
        return ExpectCutLines();
    }

    [Step("stock", "on the main screen: checks that the client's state is the same after a new login")]
    public Play TakeStock()
    {
        // No timer must end between the two states.
        Until(() => !SecondsLeft().Any(left => left is > 0 and < Patience), "the end of a timer", seconds: 3 * Patience);
        var held = ClientState.Of(this);
        var gifts = CardsGivenToThePlayer();
        LogInAgain();
        var found = ClientState.Of(this);
        // Another member has donated a card during the comparison, so repeat it.
        if (gifts != CardsGivenToThePlayer())
            return TakeStock();
        if (!held.Contains(ClientState.WholeEventDeck))
            found.Remove(ClientState.WholeEventDeck);
        return ClientState.Compare(held, found) is { } difference
            ? throw new PlayException($"The client has drifted from the server.\n{difference}")
            : this;
    }

    public Play LogInAgain()
    {
        NavigationZL.Instance.Logout(false, false);
        return Until(() => !LoginModel.Instance.IsLoggedIn, "the logout").Until(
            () => LoginModel.Instance.IsLoggedIn && (Scene == "MainMenu" || Master.BattleHasStarted), "a new login");
    }

    /// <summary>
    /// Checks that the player can return to the main screen with the back key, the tutorials or some click, and that all rewards
    /// arrive there. A screen can be stuck although something on it reacts to clicks.
    /// </summary>
    internal void FindHome(Random random, double seconds = 2 * LongestBattle)
    {
        var beginner = new SimulatedBeginner(this);
        var end = SecondsAwake + seconds;
        while (!IsAtRest() || !Step(SecondsToArrive).IsAtRest())
        {
            if (SecondsAwake > end)
                throw new PlayException($"The player cannot return to the main screen. On the screen:\n{VisibleGui.Describe()}");
            if (IsAskedToQuit())
                Back().Step(0.5);
            else if ((IsInTraining || CanPress("EditNamePopup/Field")) && random.Next(4) > 0)
                beginner.Act();
            else if (random.Next(3) == 0)
                UsePointerAtRandom(random, dice: 50, _ => { });
            else if (!Maybe("Navigation/Home").Step(0.5).IsAtRest())
                Back().Step(0.5);
        }
    }

    /// <summary>
    /// Stops all faults, waits for their effects, and then compares the state with the server. Otherwise, for example, a session
    /// could time out or a repeated purchase could succeed during the comparison.
    /// </summary>
    internal void StopFaultsAndTakeStock(Random random, RandomRunReport report, long login)
    {
        network?.IsPaused = true;
        breaks?.IsPaused = true;
        Step(SecondsUntilFaultsAreOver).FindHome(random);
        if (WaitForMissedBattle())
            FindHome(random);
        if (login != 0 && login != LoginModel.Instance.Secret)
            report.Interruptions++;
        if (network is { HasLostRequest: true })
            return;
        TakeStock();
        report.Comparisons++;
    }

    private void RoamUntilNextCheck(Random random, int moves, RandomRunReport report)
    {
        var login = LoginModel.Instance.Secret;
        pace.IsInAHurry = true;
        Wander(random.Next(), moves);
        // The connection must still break while a match ends.
        while (rival is { IsInBattle: true })
            Wander(random.Next(), 10);
        pace.IsInAHurry = false;
        StopFaultsAndTakeStock(random, report, login);
        if (IsInTraining)
            Learn(LessonsDone + 1);
        network?.IsPaused = false;
        breaks?.IsPaused = false;
        // Press the battle button deliberately, because random clicks seldom hit it, and wait a little for an opponent.
        if (random.Next(rival == null ? 6 : 2) == 0)
            Step(1).Maybe("MainScreen/Battle").Step(4);
    }

    /// <summary>
    /// If a bad connection kept the player from a battle, it continues on the server. This waits until it has ended.
    /// </summary>
    private bool WaitForMissedBattle()
    {
        var player = UserModel.Instance.UserId;
        if (Server.Battles.ParticipantOf(player) == null)
            return false;
        Until(() => Server.Battles.ParticipantOf(player) == null, "the end of the missed battle", LongestBattle);
        return true;
    }

    /// <summary>Lists the timers that change the player's state when they end.</summary>
    private static IEnumerable<double> SecondsLeft()
    {
        var clock = Models.Game.Clock;
        if (ChestModel.Instance.OpeningChest is { } chest)
            yield return ChestModel.Instance.GetOpeningAtTime(chest).TotalSeconds;
        // Quests, card offers and daily limits are renewed at midnight.
        yield return clock.GetTimeTo(Gloamcraft.Server.UnixTime.StartOfNextDay(clock.CurrentTime)) / 1000.0;
        yield return LiveEventModel.Instance.TimeUntilEventEnds.TotalSeconds;
        yield return GuildsModel.Instance.MyCardRequestRemainingTime.TotalSeconds;
        yield return clock.GetTimeTo(UserModel.Instance.UserInfo.VipExpiresAt) / 1000.0;
        foreach (var deal in ShopOffersModel.Instance.GetOffers())
            yield return clock.GetTimeTo(deal.EndTime) / 1000.0;
    }

    private int? CardsGivenToThePlayer() => ChangeOnServer(player => Gloamcraft.Server.Guild.Of(player)?.CardRequests
        .LastOrDefault(request => request.userId == player.Id)?.NumOfDonatedCard());

    private bool IsAskedToQuit() => PopupManager.Instance.TopPopup.OrNull() is { } popup
        && VisibleGui.TextIn(popup).Contains(NLocalization.Get("Confirm_exit_text"));

    private bool IsAtRest() => SessionZl.GameworldServer.IsConnected && IsAtHome();

    private void ActAtRandom(Random random, Action<string> tell)
    {
        if (IsAskedToQuit())
        {
            tell("decline to quit");
            Back();
        }
        else if (random.Next(100) is var dice && dice < 5)
        {
            tell("back");
            Back();
        }
        else if (dice < 10)
        {
            var text = TypedTexts[random.Next(TypedTexts.Length)];
            tell("type " + text.Trim());
            Type(text);
        }
        else
        {
            UsePointerAtRandom(random, dice, tell);
        }
        // Pauses are mostly short, so that clicks happen during animations and while requests are pending.
        for (var pause = random.Next(4) == 0 ? 1 : random.NextDouble() * 0.3; pause > FrameTime / 2; pause -= IdleFrameTime)
            Frame(Math.Clamp(pause, FrameTime, IdleFrameTime));
    }

    private void UsePointerAtRandom(Random random, int dice, Action<string> tell)
    {
        var anywhere = new Vector2(random.Next(Screen.Width), random.Next(Screen.Height));
        NComponent[] clickable = dice < 14 ? [] : [.. VisibleGui.Components().Where(component => component.Clickable)];
        random.Shuffle(clickable);
        var chosen = Array.Find(clickable, VisibleGui.CanBePressed);
        var point = chosen == null ? anywhere : VisibleGui.PressablePoint(chosen)!.Value;
        var name = chosen == null ? $"{point.x},{point.y}" : VisibleGui.NameOf(chosen);
        if (dice >= 96)
        {
            tell("wheel " + name);
            Wheel($"{(int)point.x},{(int)point.y}", random.Next(-5, 6));
        }
        else if (dice >= 78)
        {
            Handle($"drag {name} {anywhere.x},{anywhere.y}", point, anywhere, random, tell);
        }
        else
        {
            Handle("tap " + name, point, point, random, tell);
        }
    }
}
