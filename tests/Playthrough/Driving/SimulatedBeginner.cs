using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Simulates a new player who only uses what the screen shows: follows the tutorial's hand, plays any available card, and
/// otherwise clicks the most noticeable button.
/// </summary>
public sealed partial class SimulatedBeginner(Play play)
{
    private const string Fingertip = "TutorialHand/Touch", HandOfCards = "Hand/Row/Card*", FightButton = "MainScreen/Battle";

    /// <summary>Slightly longer than the tutorial's hand takes to show its movement once.</summary>
    private const double WatchSeconds = 3.2;

    /// <summary>Units are played on the player's own half of the field.</summary>
    private const float UnitsPlace = -2;

    /// <summary>Buttons in the order in which the player notices them.</summary>
    private static readonly string[] Buttons =
        ["Confirm", "Continue", "PopupHolder/OrbOpeningPopup", "Close", "Content/Claim", "Header/Row/Back", FightButton];

    private int cardsPlayed;

    /// <summary>The pause between two cards, in seconds.</summary>
    public double SecondsToThink { get; set; } = 2;

    /// <summary>
    /// The pause before a click to which no hand points, in seconds. The hand appears shortly after its screen.
    /// </summary>
    public double SecondsToRead { get; set; } = 1;

    /// <summary>A button of the main screen that the player presses before the next battle.</summary>
    public string? Errand { get; set; }

    /// <summary>Called before each action with its name.</summary>
    public Action<string>? Before { get; set; }

    private static Vector2 MiddleOfScreen => new(Screen.Width / 2f, Screen.Height / 2f);

    /// <summary>Looks at the screen once and acts accordingly.</summary>
    public void Act()
    {
        if (Look() is not { } action)
            return;
        Before?.Invoke(action.Name);
        action.Do();
    }

    /// <summary>
    /// Waits as long as a person would, and returns the next action. It is null if there is nothing to do, or if the screen has
    /// changed in the meantime.
    /// </summary>
    public PlannedAction? Look()
    {
        if (Target.Parse(Fingertip).Matches() is [var tip, ..])
            return FollowHand(tip);
        if (play.CanPress(HandOfCards))
            return PlayCard();
        var first = Choose();
        play.Step(first == null ? 0.5 : SecondsToRead);
        return first != null && !play.Sees(Fingertip) && Choose() is { } action && action.Name == first.Name ? action : null;
    }

    private static Vector2? Find(string button) => Target.Parse(button).Matches()
        .Where(match => match.Clickable || match.Label != null).Select(VisibleGui.PressablePoint)
        .FirstOrDefault(point => point != null);

    private PlannedAction? Choose()
    {
        // The popup may close before the click, when the server's late answer accepts the name.
        if (play.CanPress("EditNamePopup/Field"))
            return new("name", () => play.Maybe("EditNamePopup/Field").Type(new string('\b', 20) + "Merlin\n").Step(1));
        if (Find("Confirm") == null && (JoinGuild() ?? Treat()) is { } treat)
            return treat;
        if (Errand != null && Find(FightButton) != null && Target.Parse(Errand).Place() is { } goal)
            return new(Errand, () => play.Tap(goal));
        return Buttons.Select(Click).FirstOrDefault(action => action != null)
            ?? (play.Sees("* to continue") ? new("continue", () => play.Tap(MiddleOfScreen)) : Click("Home"));
    }

    private PlannedAction? Click(string button) => Find(button) is { } point ? new(button, () => play.Tap(point)) : null;

    private PlannedAction? FollowHand(NComponent tip)
    {
        List<Vector2> way = [];
        for (; way.Count * Play.FrameTime < WatchSeconds; play.Frame())
        {
            if (!tip.Alive() || !tip.GlobalVisible)
                return null;
            way.Add(VisibleGui.MiddleOf(tip));
        }

        // A hand that shows a drag jumps back from its end to its start, which is the largest step.
        var (end, start) = way.Zip(way.Skip(1)).MaxBy(step => (step.Second - step.First).Length);
        return (end - start).Length > Screen.Height / 10f
            ? new("hand drags", () => play.Drag(start, end).Step(0.4))
            : new("hand clicks", () => play.Tap(way[^1]).Step(0.4));
    }

    /// <summary>Plays the cards in turn, at the places that the tutorials teach.</summary>
    private PlannedAction? PlayCard()
    {
        play.Step(SecondsToThink);
        var cards = Target.Parse(HandOfCards).Matches().FindAll(VisibleGui.CanBePressed);
        if (cards.Count == 0 || play.Sees(Fingertip))
            return null;
        var card = cards[cardsPlayed % cards.Count];
        return new("card", () =>
        {
            play.Drag(VisibleGui.PressablePoint(card)!.Value, PlaceFor(((CardRendererSelectable)card).Settings!));
            cardsPlayed++;
            ForgetDeck();
        });
    }

    /// <summary>
    /// Spells are cast on the foremost enemy, and units are played in a lane without defenders. If there are no enemies, the
    /// lanes are used in turn.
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

    public sealed record PlannedAction(string Name, Action Do);
}
