using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>How far a wanderer has come: a run without a fault says little if it never left the first screen.</summary>
internal sealed class Journal
{
    private readonly HashSet<string> popups = [];
    private readonly List<(DateTime At, string Place)> places = [];
    private int battles;
    private bool wasInBattle;

    public int Stocktakings { get; set; }

    /// <summary>Stretches with a login on the way, which wipes out the drift before it.</summary>
    public int Interruptions { get; set; }

    public void Note()
    {
        if (PopupManager.Instance.TopPopup.OrNull() is { } popup)
            popups.Add(popup.Name);
        if (Sight.Place is var place && (places.Count == 0 || places[^1].Place != place))
            places.Add((Clock.UtcNow, place));
        var isInBattle = BattleMaster.Instance.State == BattleState.BattleStarted;
        if (isInBattle && !wasInBattle)
            battles++;
        wasInBattle = isInBattle;
    }

    /// <summary>A dead screen is mostly made of popups that came and went in an odd order, since the last bare scene.</summary>
    public string DescribeLatest() => string.Join('\n', places
        .Skip(places.FindLastIndex(one => !one.Place.Contains('>')) - 4).Take(16)
        .Select(one => $"  {(Clock.UtcNow - one.At).TotalSeconds:0.00} s ago: {one.Place}"));

    public override string ToString() =>
        $"{Play.LessonsDone} lessons, level {UserModel.Instance.Level}, {battles} battles, {popups.Count} kinds of popup, "
        + $"{Stocktakings} stocktakings, {Interruptions} interrupted";
}
