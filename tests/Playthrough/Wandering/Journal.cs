using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>How far a wanderer has come: a run without a fault says little if it never left the first screen.</summary>
internal sealed class Journal
{
    private readonly HashSet<Type> popups = [];
    private int battles;
    private bool wasInBattle;

    public int Stocktakings { get; set; }

    public void Note()
    {
        if (PopupManager.Instance.TopPopup is { } popup)
            popups.Add(popup.GetType());
        var isInBattle = BattleMaster.Instance.State == BattleState.BattleStarted;
        if (isInBattle && !wasInBattle)
            battles++;
        wasInBattle = isInBattle;
    }

    public override string ToString() =>
        $"{Play.LessonsDone} lessons, level {UserModel.Instance.Level}, {battles} battles, {popups.Count} kinds of popup, "
        + $"{Stocktakings} stocktakings";
}
