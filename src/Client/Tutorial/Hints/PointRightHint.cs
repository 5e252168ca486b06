namespace Gloamcraft.Client;

/// <summary>A hint to the left of its target.</summary>
public class PointRightHint : HintRendererWithTitle
{
    public const string TemplatePath = "UiPrefabs/Common/Hints/PointRightHint";
    public const string TemplatePathNoTitle = "UIPrefabs/Common/Hints/PointRightHintNoTitle";

    public static PointRightHint Show(string? title, string description, Vector2 anchorPoint) =>
        Show<PointRightHint>(TemplatePath, title, description, anchorPoint);

    public static PointRightHint ShowNoTitle(string description, NComponent anchorPoint, float duration = 0f)
    {
        var point = NComponentPositioningHelper.ToRootSpace(anchorPoint, NComponentPosition.CenterLeft);
        var hint = Show<PointRightHint>(TemplatePathNoTitle, null, description, point);
        hint.CloseBy(HintController.CloseStrategy.AnyClick, duration);
        return hint;
    }

    public override Vector2 GetHintAnchorPoint() => new(Width, Height / 2f);
}
