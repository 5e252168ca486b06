using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

/// <summary>
/// A panel with a header, a column of shares on the left, a row of buttons below and a picture that keeps its shape: no two of
/// the coloured rectangles may overlap, and all gaps are ten pixels wide.
/// </summary>
public sealed class PanelWithLayouts : GuiScene
{
    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        var panel = Add<NGroup>(root, "panel", new Color(0.16f, 0.18f, 0.24f), 0);
        var place = panel.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetRelative(0.1f);
        place.RightOffset.SetRelative(0.1f);
        place.TopOffset.SetAbsolute(50);
        place.BottomOffset.SetAbsolute(50);
        (panel.ContentPaddingLeft, panel.ContentPaddingRight, panel.ContentPaddingTop, panel.ContentPaddingBottom) = (10, 10, 10, 10);
        panel.SetLayout<NVerticalLayout>().VerticalGap = 10;

        Share(Add<NGroup>(panel, "header", new Color(0.75f, 0.55f, 0.2f), 1), absoluteHeight: 80);
        var body = Share(GuiUtil.InstantiateNComponent<NGroup>(panel, "body"), height: 1);
        body.SetLayout<NHorizontalLayout>().HorizontalGap = 10;
        var column = Share(GuiUtil.InstantiateNComponent<NGroup>(body, "column"), width: 1, height: 1);
        column.SetLayout<NVerticalLayout>().VerticalGap = 10;
        for (int i = 1; i <= 4; i++)
            Share(Add<NGroup>(column, "share", new Color(0.2f, 0.2f + i * 0.15f, 0.45f), 1), height: i);
        var frame = Share(Add<NGroup>(body, "frame", new Color(0.28f, 0.3f, 0.4f), 1), width: 2, height: 1);
        frame.SetLayout<NAbsoluteLayout>();
        var picture = Add<NGroup>(frame, "picture", new Color(0.8f, 0.25f, 0.25f), 2).AddSettings<NLayoutSettings>();
        picture.LeftOffset.SetAbsolute(10);
        picture.RightOffset.SetAbsolute(10);
        picture.AspectRatio = 2;

        var buttons = Share(GuiUtil.InstantiateNComponent<NGroup>(panel, "buttons"), absoluteHeight: 60);
        var row = buttons.SetLayout<NHorizontalLayout>();
        row.HorizontalGap = 10;
        row.HorizontalAlignOfChildren = NLayout.HorizontalAlignType.Right;
        for (int i = 0; i < 3; i++)
            Add<NGroup>(buttons, "button", new Color(0.25f, 0.45f, 0.75f), 1).Resize(160, 60);
        root.ForceResize();
        panel.ResizeThatIgnoresApproximatelyChecks(panel.Width, panel.Height);
    }

    private static T Add<T>(NGroup parent, string name, Color color, int depth) where T : NComponent =>
        Paint(GuiUtil.InstantiateNComponent<T>(parent, name), color, depth);

    private static T Share<T>(T component, float width = 1, float height = 0, float absoluteHeight = 0) where T : NComponent
    {
        var settings = component.AddSettings<NRelativeSettings>();
        settings.Width.SetRelative(width);
        if (absoluteHeight > 0)
            settings.Height.SetAbsolute(absoluteHeight);
        else
            settings.Height.SetRelative(height);
        return component;
    }
}
