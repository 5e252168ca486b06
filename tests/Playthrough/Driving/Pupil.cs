using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>
/// A new player who knows nothing but what is on the screen: does what the hand does, plays a card when there is one, and
/// otherwise clicks the most inviting thing.
/// </summary>
public sealed partial class Pupil(Play play)
{
    private const string Fingertip = "TutorialHand/Touch", HandOfCards = "Hand/Row/Card*", FightButton = "MainScreen/Battle";

    /// <summary>A little more than the hand takes to show its move once.</summary>
    private const double WatchSeconds = 3.2;

    /// <summary>On the own half of the field.</summary>
    private const float UnitsPlace = -2;

    /// <summary>The most inviting first.</summary>
    private static readonly string[] Buttons =
        ["Confirm", "Continue", "Cards/OrbOpeningCard", "Close", "Content/Claim", "Header/Row/Back", FightButton];

    private int cardsPlayed;

    /// <summary>Between two cards.</summary>
    public double SecondsToThink { get; set; } = 2;

    /// <summary>Before a click that no hand has asked for. The hand comes a moment after its screen.</summary>
    public double SecondsToRead { get; set; } = 1;

    /// <summary>A thing of the main screen that is more inviting than the next battle.</summary>
    public string? Errand { get; set; }

    /// <summary>Called with the name of what the pupil is about to do.</summary>
    public Action<string>? Before { get; set; }

    private static Vector2 MiddleOfScreen => new(Screen.Width / 2f, Screen.Height / 2f);

    /// <summary>One look at the screen, and what follows from it.</summary>
    public void Act()
    {
        if (Look() is not { } deed)
            return;
        Before?.Invoke(deed.Name);
        deed.Do();
    }

    /// <summary>Takes its time. None when the screen asks for nothing, or has changed meanwhile.</summary>
    public Deed? Look()
    {
        if (Target.Parse(Fingertip).Matches() is [var tip, ..])
            return FollowHand(tip);
        if (play.CanPress(HandOfCards))
            return PlayCard();
        var first = Choose();
        play.Step(first == null ? 0.5 : SecondsToRead);
        return first != null && !play.Sees(Fingertip) && Choose() is { } deed && deed.Name == first.Name ? deed : null;
    }

    private static Vector2? Find(string button) => Target.Parse(button).Matches()
        .Where(match => match.Clickable || match.Label != null).Select(Sight.Reach).FirstOrDefault(point => point != null);

    private Deed? Choose()
    {
        // On a slow line it may close at this very moment: the server has taken the name.
        if (play.CanPress("EditNamePopup/Field"))
            return new("name", () => play.Maybe("EditNamePopup/Field").Type(new string('\b', 20) + "Merlin\n").Step(1));
        if (Find("Confirm") == null && (JoinGuild() ?? Treat()) is { } treat)
            return treat;
        if (Errand != null && Find(FightButton) != null && Target.Parse(Errand).Place() is { } errand)
            return new(Errand, () => play.Tap(errand));
        return Buttons.Select(Click).FirstOrDefault(deed => deed != null)
            ?? (play.Sees("* to continue") ? new("continue", () => play.Tap(MiddleOfScreen)) : Click("Home"));
    }

    private Deed? Click(string button) => Find(button) is { } point ? new(button, () => play.Tap(point)) : null;

    private Deed? FollowHand(NComponent tip)
    {
        List<Vector2> way = [];
        for (; way.Count * Play.FrameTime < WatchSeconds; play.Frame())
        {
            if (!tip.Alive() || !tip.GlobalVisible)
                return null;
            way.Add(Sight.MiddleOf(tip));
        }

        // A hand that drags jumps back to where it began.
        var (end, start) = way.Zip(way.Skip(1)).MaxBy(step => (step.Second - step.First).Length);
        return (end - start).Length > Screen.Height / 10f
            ? new("hand drags", () => play.Drag(start, end).Step(0.4))
            : new("hand clicks", () => play.Tap(way[^1]).Step(0.4));
    }

    /// <summary>The cards in turn, each to where the lessons say that it belongs.</summary>
    private Deed? PlayCard()
    {
        play.Step(SecondsToThink);
        var cards = Target.Parse(HandOfCards).Matches().FindAll(Sight.CanBePressed);
        if (cards.Count == 0 || play.Sees(Fingertip))
            return null;
        var card = cards[cardsPlayed % cards.Count];
        return new("card", () =>
        {
            play.Drag(Sight.Reach(card)!.Value, PlaceFor(((CardRendererSelectable)card).Settings!));
            cardsPlayed++;
            ForgetDeck();
        });
    }

    /// <summary>
    /// A spell goes where the foremost enemy stands, a unit into a lane that is left to the enemy. Where nobody comes, the lanes
    /// have their turn.
    /// </summary>
    private Vector2 PlaceFor(SpellSettings card)
    {
        var battle = BattleMaster.Instance;
        var enemies = battle.Simulator!.Controller.AllLanes.SelectMany(static lane => lane.GetCreeps(CreepOwner.RightPlayer)!)
            .OrderBy(static enemy => enemy.Position.x).ToList();
        var target = card.IsSpell
            ? enemies.FirstOrDefault()
            : enemies.Find(static enemy => enemy.Lane!.GetCreeps(CreepOwner.LeftPlayer)!.Count == 0);
        if (target == null || battle.ViewController!.GetCreepView(target) is not { Transform.Position: var place })
            return new Vector2(0.4f * Screen.Width, (0.33f + 0.13f * (cardsPlayed % 3)) * Screen.Height);
        return BattleCameraController.Camera3D!.WorldToNScreen(card.IsSpell ? place : new Vector3(UnitsPlace, 0, place.z));
    }

    public sealed record Deed(string Name, Action Do);
}
