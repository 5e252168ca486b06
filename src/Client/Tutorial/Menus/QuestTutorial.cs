namespace Gloamcraft.Client;

/// <summary>The base of tutorials about quests. They start after the tutorial battles.</summary>
public abstract class QuestTutorial : MainMenuTutorial
{
    public override bool CanStartTutorial =>
        base.CanStartTutorial && Model.AreAllTutorialBattlesFinished && Game.Settings.QuestSettings is { Enabled: true };

    protected static List<QuestModel.QuestInfo> ActiveQuests => QuestModel.Instance.ActiveQuests;
    protected static NGroup QuestButton => ApplicationNavigationController.Instance!.QuestButton!;

    /// <summary>Shows a hint next to the quest button.</summary>
    protected static HintRenderer ShowHint(Func<string> message, HintController.CloseStrategy closeStrategy)
    {
        var button = QuestButton;
        Vector2 Anchor() => NComponentPositioningHelper.ToRootSpace(button, NComponentPosition.CenterRight);
        var hint = QuestProgressHint.Show(message(), Anchor());
        hint.CloseStrategy = closeStrategy;
        KeepTranslated(hint, () => new HintRendererWithTitle.RendererData { DescriptionText = message() });
        return KeepAnchored(hint, Anchor);
    }
}
