namespace Gloamcraft.Client;

/// <summary>A hint with a text. Its height is adjusted to the text.</summary>
public class HintWithDescription : HintRenderer
{
    [Authored] private NComponent? descriptionLabel;

    /// <summary>The minimum height of the group around the text.</summary>
    [Authored] private Dimension minHeight;

    public NComponent? DescriptionLabel => descriptionLabel;

    public virtual void ResizeComponent()
    {
        if (descriptionLabel is { Parent: { } body })
        {
            descriptionLabel.Label!.ProcessTextImmediately();
            AutofitUtil.FitToVerticalLayout(body);
            body.Height = MathF.Max(body.Height, minHeight);
        }
        ForceResize();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        descriptionLabel?.Label!.Text = ((DescriptionData)Data!).DescriptionText;
        ResizeComponent();
    }

    public class DescriptionData
    {
        public string? DescriptionText;
    }
}
