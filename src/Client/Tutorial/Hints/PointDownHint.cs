namespace Gloamcraft.Client;

/// <summary>A hint above its target.</summary>
public class PointDownHint : PointHint
{
    public const string TemplatePath = "UiPrefabs/Common/Hints/PointDownHint";

    private static PointDownHint? custom;

    public static PointDownHint Show(
        string? title, string description, Vector2 anchorPoint, HorizontalAlignment alignment = HorizontalAlignment.Center)
    {
        var hint = Show<PointDownHint>(TemplatePath, title, description, anchorPoint);
        hint.SetArrowPosition(alignment);
        return hint;
    }

    public static PointDownHint Show(
        string? title, string description, Vector2 anchorPoint, HintController.CloseStrategy closeStrategy, float duration,
        HorizontalAlignment alignment = HorizontalAlignment.Center)
    {
        var hint = Show(title, description, anchorPoint, alignment);
        hint.CloseBy(closeStrategy, duration);
        return hint;
    }

    /// <summary>
    /// There is only one such hint, and other hints do not close it. While it exists, it is returned unchanged.
    /// </summary>
    public static PointDownHint ShowCustom(string? title, string description, Vector2 anchorPoint)
    {
        if (custom.Alive() && !custom.IsClosed)
            return custom;
        custom = Show<PointDownHint>(TemplatePath, title, description, anchorPoint);
        custom.CanCoexistWithOtherHints = true;
        return custom;
    }

    public static void HideCustom() => custom.OrNull()?.Close();

    public static void Hide() => HintController.Instance.CloseAll(false);

    /// <summary>The hint moves, so that the tip of the arrow stays at the target.</summary>
    public void SetArrowPosition(HorizontalAlignment alignment)
    {
        var share = 0.1f + 0.4f * (int)alignment;
        ((NRelativeSettings)arrow00.LayoutSettings!).Width.SetRelative(share);
        ((NRelativeSettings)arrow01.LayoutSettings!).Width.SetRelative(1f - share);
        arrow00.Parent!.ForceResize();
        ReAnchor();
    }

    public override Vector2 GetHintAnchorPoint() => PlaceOf(arrowTip);
}
