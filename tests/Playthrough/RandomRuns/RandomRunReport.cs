using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Records how far the random player has got. A run without errors means little if it never left the first screen.
/// </summary>
internal sealed class RandomRunReport
{
    private readonly HashSet<string> popups = [];
    private readonly List<(DateTime At, string Place)> places = [];
    private int battles;
    private bool wasInBattle;

    public int Comparisons { get; set; }

    /// <summary>
    /// The number of comparisons that were skipped because of a login, which replaces the client's state and hides any
    /// differences.
    /// </summary>
    public int Interruptions { get; set; }

    public void Note()
    {
        if (PopupManager.Instance.TopPopup.OrNull() is { } popup)
            popups.Add(popup.Name);
        if (VisibleGui.Place is var place && (places.Count == 0 || places[^1].Place != place))
            places.Add((Clock.UtcNow, place));
        var isInBattle = BattleMaster.Instance.State == BattleState.BattleStarted;
        if (isInBattle && !wasInBattle)
            battles++;
        wasInBattle = isInBattle;
    }

    /// <summary>
    /// Lists the last popups since no popup was open. When no screen reacts any more, the cause is usually an unexpected order of
    /// popups.
    /// </summary>
    public string DescribeLatest() => string.Join('\n', places
        .Skip(places.FindLastIndex(one => !one.Place.Contains('>')) - 4).Take(16)
        .Select(one => $"  {(Clock.UtcNow - one.At).TotalSeconds:0.00} s ago: {one.Place}"));

    public override string ToString() =>
        $"{Play.LessonsDone} lessons, level {UserModel.Instance.Level}, {battles} battles, {popups.Count} kinds of popup, "
        + $"{Comparisons} stocktakings, {Interruptions} interrupted";
}
