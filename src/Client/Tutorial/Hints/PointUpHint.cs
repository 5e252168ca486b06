namespace Gloamcraft.Client;

/// <summary>A hint below its target.</summary>
public class PointUpHint : HintRendererWithTitle
{
    public const string TemplatePath = "UiPrefabs/Common/Hints/PointUpHint";
    public const string TemplatePathNoTitle = "UIPrefabs/Common/Hints/PointUpHintNoTitle";
    public const string TemplatePathNoTitleCentered = "UIPrefabs/Common/Hints/PointUpHintNoTitleCentered";

    /// <summary>Located at the tip of the arrow.</summary>
    [Authored(Required = true)] private NComponent anchorPoint;

    [Authored] private TutorialHand? hand;

    public static PointUpHint Show(
        string? title, string description, Vector2 anchorPoint, string templatePath = TemplatePath, float duration = 0f)
    {
        var hint = Show<PointUpHint>(templatePath, title, description, anchorPoint);
        hint.CloseBy(HintController.CloseStrategy.OnDisablerClicked, duration);
        return hint;
    }

    public static PointUpHint ShowNoTitle(string description, NComponent anchorPoint, float duration = 0f, bool centered = false)
    {
        var point = NComponentPositioningHelper.ToRootSpace(anchorPoint, NComponentPosition.BottomCenter);
        var hint = Show<PointUpHint>(centered ? TemplatePathNoTitleCentered : TemplatePathNoTitle, null, description, point);
        hint.CloseBy(HintController.CloseStrategy.AnyClick, duration);
        return hint;
    }

    public static void Hide() => HintController.Instance.CloseAll(false);

    /// <summary>Shows a hand that points to the component to press.</summary>
    public void ShowHand()
    {
        if (hand == null)
            return;
        hand.Visible = true;
        FadeAnimator.FadeIn(hand, 1f);
        hand.StartAnimation(
            hand.Position, hand.Position + new Vector2(-30f, 30f), initialScale: 1.2f, durationDown: 1f, durationMove: 2f);
    }

    public override Vector2 GetHintAnchorPoint() => PlaceOf(anchorPoint);
}
