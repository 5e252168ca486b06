namespace Gloamcraft.Client;

/// <summary>A hint whose template defines the point that is placed at the target.</summary>
public class HintRendererWithCustomAnchorPoint : HintRendererWithTitle
{
    [Authored] private NComponent? localAnchorPointComponent;

    public static HintRendererWithCustomAnchorPoint Show(
        string templatePath, string? title, string description, Vector2 anchorPoint) =>
        Show<HintRendererWithCustomAnchorPoint>(templatePath, title, description, anchorPoint);

    public override Vector2 GetHintAnchorPoint() =>
        localAnchorPointComponent == null ? base.GetHintAnchorPoint() : PlaceOf(localAnchorPointComponent);

    protected override void OnTitleSet()
    {
        titleLabel!.Label!.ProcessTextImmediately();
        AutofitUtil.FitToVerticalLayout(TitleHolder);
    }
}
