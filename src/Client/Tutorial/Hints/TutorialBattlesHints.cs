namespace Gloamcraft.Client;

/// <summary>The messages of the tutorial battles. Each new message closes the previous one. Clicks do not close them.</summary>
public static class TutorialBattlesHints
{
    public const string TemplatePath = "UiPrefabs/Common/Hints/BattleHints/";

    /// <summary>The names are those of the templates.</summary>
    public enum HintType
    {
        BattleHintDefault = 0,
        BattleHintSelectMinionWithArrow = 1,
        BattleHintTitleWithArrow = 2,
        BattleHintSelectTwoMinions = 3,
        BattleHintDefaultWithArrowDown = 4,
        BattleHintWithRightArrow = 5,
        BattleMessageHint = 6,
        BattleHintWithArrowRightEdge = 7,
        BattleHintWithArrowLeftEdge = 8,
    }

    /// <summary>Above the lanes.</summary>
    public static Vector2 MessageAnchorPoint => new(0.5f * Screen.Width, 0.175f * Screen.Height);

    /// <summary>
    /// Between the two health bars, so that the far lane stays visible while the battle continues. A narrow screen has no room
    /// there.
    /// </summary>
    public static Vector2 AdviceAnchorPoint =>
        Screen.Width < 1.6f * Screen.Height ? MessageAnchorPoint : new(0.5f * Screen.Width, 0.083f * Screen.Height);

    /// <summary>Above the enemy's half of the field.</summary>
    public static Vector2 MessageAnchorPointRight => new(0.65f * Screen.Width, 0.325f * Screen.Height);

    public static HintRendererWithCustomAnchorPoint Show(HintType type, string? title, string description, Vector2 anchor)
    {
        var hint = HintRendererWithCustomAnchorPoint.Show(TemplatePath + type, title, description, anchor);
        hint.CloseStrategy = HintController.CloseStrategy.Custom;
        return hint;
    }
}
