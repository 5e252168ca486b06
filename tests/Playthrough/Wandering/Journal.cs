using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>How far a wanderer has come: a run without a fault says little if it never left the first screen.</summary>
internal sealed class Journal
{
    private readonly HashSet<string> popups = [];
    private int battles;
    private bool wasInBattle;

    public int Stocktakings { get; set; }

    /// <summary>Stretches with a login on the way, which wipes out the drift before it.</summary>
    public int Interruptions { get; set; }

    public void Note()
    {
        if (PopupManager.Instance.TopPopup.OrNull() is { } popup)
            popups.Add(popup.Name);
        var isInBattle = BattleMaster.Instance.State == BattleState.BattleStarted;
        if (isInBattle && !wasInBattle)
            battles++;
        wasInBattle = isInBattle;
    }

    public override string ToString() =>
        $"{Play.LessonsDone} lessons, level {UserModel.Instance.Level}, {battles} battles, {popups.Count} kinds of popup, "
        + $"{Stocktakings} stocktakings, {Interruptions} interrupted";
}
