using System.Linq;

namespace Gloamcraft.Playthrough;

/// <summary>
/// A new player who knows nothing but what is on the screen: does what the hand does, plays a card when there is one, and
/// otherwise clicks the most inviting thing.
/// </summary>
public sealed class Pupil(Play play)
{
    private const string Fingertip = "TutorialHand/Touch", HandOfCards = "Hand/Row/Card*";

    /// <summary>A little more than the hand takes to show its move once.</summary>
    private const double WatchSeconds = 3.2;

    /// <summary>The most inviting first.</summary>
    private static readonly string[] Buttons =
        ["Confirm", "Start unlocking", "Finish for free", "Open", "Continue", "Close", "Header/Row/Back", "MainScreen/Battle",
            "Home"];

    private int cardsPlayed;

    /// <summary>Between two cards.</summary>
    public double SecondsToThink { get; set; } = 2;

    /// <summary>Called with what the pupil is about to do.</summary>
    public Action<string>? Before { get; set; }

    /// <summary>One look at the screen, and what follows from it.</summary>
    public void Act()
    {
        if (FollowHand() || ChooseName() || PlayCard())
            return;
        // The hand comes a moment after its screen.
        if (play.Step(1).Sees(Fingertip) || play.CanPress(HandOfCards))
            return;
        if (Buttons.FirstOrDefault(button => Find(button) != null) is { } button)
        {
            Before?.Invoke(button);
            play.Tap(Find(button) ?? default);
        }
        else
        {
            if (play.Sees("* to continue"))
                Before?.Invoke("continue");
            play.Tap(new Vector2(Screen.Width / 2f, Screen.Height / 2f));
        }
    }

    private static Vector2? Find(string button) => Target.Parse(button).Matches()
        .Where(match => match.Clickable || match.Label != null).Select(Sight.Reach).FirstOrDefault(point => point != null);

    private bool FollowHand()
    {
        if (Target.Parse(Fingertip).Matches() is not [var tip, ..])
            return false;
        List<Vector2> way = [];
        for (; way.Count * Play.FrameTime < WatchSeconds; play.Frame())
        {
            if (!tip.Alive() || !tip.GlobalVisible)
                return true;
            way.Add(Sight.MiddleOf(tip));
        }

        // A hand that drags jumps back to where it began.
        var (end, start) = way.Zip(way.Skip(1)).MaxBy(step => (step.Second - step.First).Length);
        var drags = (end - start).Length > Screen.Height / 10f;
        Before?.Invoke(drags ? "hand drags" : "hand clicks");
        if (drags)
            play.Drag(start, end);
        else
            play.Tap(way[^1]);
        play.Step(0.4);
        return true;
    }

    private bool ChooseName()
    {
        if (!play.CanPress("EditNamePopup/Field"))
            return false;
        Before?.Invoke("name");
        play.Tap("EditNamePopup/Field").Type(new string('\b', 20) + "Merlin\n").Maybe("Save").Step(1);
        return true;
    }

    /// <summary>The cards and the lanes in turn, whether it is wise or not.</summary>
    private bool PlayCard()
    {
        if (!play.CanPress(HandOfCards))
            return false;
        play.Step(SecondsToThink);
        var cards = Target.Parse(HandOfCards).Matches().FindAll(Sight.CanBePressed);
        if (cards.Count == 0 || play.Sees(Fingertip))
            return true;
        Before?.Invoke("card");
        if (Sight.Reach(cards[cardsPlayed % cards.Count]) is { } card)
            play.Drag(card, new Vector2(0.4f * Screen.Width, (0.33f + 0.13f * (cardsPlayed++ % 3)) * Screen.Height));
        return true;
    }
}
