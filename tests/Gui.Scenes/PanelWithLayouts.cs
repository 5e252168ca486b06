using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

/// <summary>
/// Shows a panel with a header, a column of proportional parts on the left, a picture with a fixed aspect ratio, and a row of
/// buttons below. Nothing may overlap, and all gaps are ten pixels wide.
/// </summary>
public sealed class PanelWithLayouts : GuiScene
{
    private NGroup picture = null!;

    protected override void Build(NRoot root)
    {
        var panel = Columns(root, 1f)[0];
        SetGap(panel);
        Share(Add<NLabel>(panel, "UIPrefabs/Common/Title", "A panel of rows and columns"));

        var body = Share(GuiUtil.InstantiateNComponent<NGroup>(panel, "Body"), 1f, 1f);
        body.SetLayout<NHorizontalLayout>().HorizontalGap = Pixels(10f);
        var column = Share(GuiUtil.InstantiateNComponent<NGroup>(body, "Column"), 1f, 1f);
        column.SetLayout<NVerticalLayout>();
        SetGap(column);
        for (var share = 1; share <= 4; share++)
            Share(Add<NGroup>(column, "UIPrefabs/Common/TextRow", $"{share} of 10"), 1f, share);

        var frame = Share(Add<NGroup>(body, "UIPrefabs/Common/Panel"), 2f, 1f);
        picture = Add<NGroup>(frame, "UIPrefabs/Common/TextRow", "Twice as wide as high");
        var place = picture.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetAbsolute(0f);
        place.RightOffset.SetAbsolute(0f);
        place.AspectRatio = 2f;

        var buttons = Row(panel, 78f);
        var row = (NHorizontalLayout)buttons.Layout;
        row.HorizontalGap = Pixels(10f);
        row.HorizontalAlignOfChildren = NLayout.HorizontalAlignType.Right;
        foreach (var (kind, text) in new[] { ("Grey", "Back"), ("Yellow", "More"), ("Green", "OK") })
            Add<ButtonZl>(buttons, $"UIPrefabs/Common/{kind}Button", text);
    }

    protected override void Act(Hand hand) =>
        Hand.Expect(Math.Abs(picture.Width - 2f * picture.Height) < 1f, "the picture keeps its shape");

    private static void SetGap(NGroup column) => ((NVerticalLayout)column.Layout).VerticalGap = Pixels(10f);
}
