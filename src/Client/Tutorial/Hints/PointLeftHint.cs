namespace Gloamcraft.Client;

/// <summary>A hint to the right of its target. It fades out when it is closed.</summary>
public class PointLeftHint : HintRendererWithTitle
{
    public const string TemplatePath = "UiPrefabs/Common/Hints/PointLeftHint";

    public static PointLeftHint Show(string? title, string description, Vector2 anchorPoint) =>
        Show<PointLeftHint>(TemplatePath, title, description, anchorPoint);

    public static PointLeftHint Show(
        string? title, string description, Vector2 anchorPoint, HintController.CloseStrategy closeStrategy, float duration)
    {
        var hint = Show(title, description, anchorPoint);
        hint.CloseBy(closeStrategy, duration);
        return hint;
    }

    public override Vector2 GetHintAnchorPoint() => new(0f, Height / 2f);

    protected override void OnClose() => FadeAnimator.FadeOut(this, 0.4f, callback: base.OnClose);
}
