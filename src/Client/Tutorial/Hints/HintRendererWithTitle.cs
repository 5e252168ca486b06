namespace Gloamcraft.Client;

/// <summary>A hint with a text and an optional title above it.</summary>
public class HintRendererWithTitle : HintWithDescription
{
    [Authored] protected NComponent? titleLabel;
    [Authored] private NGroup? titleHolder;

    public NGroup TitleHolder => titleHolder ?? this;

    protected static T Show<T>(string templatePath, string? title, string? description, Vector2 anchorPoint)
        where T : HintRendererWithTitle =>
        (T)HintController.Instance.Show(
            new RendererData { TitleText = title, DescriptionText = description }, templatePath, anchorPoint);

    protected virtual void OnTitleSet()
    {
    }

    protected override void DataChanged()
    {
        if (titleLabel != null)
            ShowTitle(((RendererData)Data!).TitleText);
        base.DataChanged();
    }

    private void ShowTitle(string? title)
    {
        TitleHolder.VisibleEnabledAndIncludeInLayout = title != null;
        if (title != null)
        {
            titleLabel!.Label!.Text = title;
            OnTitleSet();
        }
        else if (DescriptionLabel is { } description)
        {
            description.Label!.pivot = Pivot.Center;
            description.Parent?.ForceResize();
        }
    }

    public class RendererData : DescriptionData
    {
        /// <summary>An empty title still takes up space.</summary>
        public string? TitleText;
    }
}
