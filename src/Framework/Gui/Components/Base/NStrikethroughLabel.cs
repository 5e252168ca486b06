/*
 * Crosses out a label by placing a separate component over it. The line is placed again when the
 * label moves or changes its size, and it is shown and hidden with the label.
 */
namespace Gloamcraft.Framework;

/// <summary>A label that is crossed out.</summary>
public class NStrikethroughLabel : NLabel
{
    [Authored] private NComponent? strikethroughComponent;
    [Authored] private Dimension lineHorizontalOffset;
    [Authored] private Dimension lineVerticalOffset;

    public override bool GlobalVisible
    {
        get => base.GlobalVisible;
        set
        {
            base.GlobalVisible = value;
            if (strikethroughComponent.Alive())
                strikethroughComponent.Visible = value;
        }
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        PlaceLine();
    }

    protected override void OnMove()
    {
        base.OnMove();
        PlaceLine();
    }

    private void PlaceLine()
    {
        if (!strikethroughComponent.Alive())
            return;
        strikethroughComponent.MoveTo(
            X - lineHorizontalOffset, Y + (Height - strikethroughComponent.Height) * 0.5f - lineVerticalOffset);
        strikethroughComponent.Width = Width + 2f * lineHorizontalOffset;
    }
}
