namespace Gloamcraft.Client;

/// <summary>
/// The news screen. Above the news it shows the videos for new players and the survey, if the feed contained them when the
/// screen was created.
/// </summary>
public sealed class CommunityTabController : MenuScreenController
{
    private const string SurveyPath = "UIPrefabs/CommunityTab/RateAppSection";
    private const string VideosPath = "UIPrefabs/CommunityTab/TutorialsGroup";
    private const float LongestScroll = 0.5f;

    private static readonly Dimension Margin = new(50);

    [Authored(Required = true)] private NComponent helpButton, headerGroup, contentGroup;
    [Authored(Required = true)] private NDraggableContentHolder draggablePanel;
    [Authored(Required = true)] private CommunityNewsController communityNews;

    private TutorialVideoSection? tutorialVideos;

    private NGroup Column => draggablePanel.ContentGroup!;

    public override void Show()
    {
        base.Show();
        FadeIn(headerGroup);
        SlideInFromBelow(contentGroup);
        tutorialVideos.OrNull()?.ReloadVideos();
        communityNews.ReloadNews(addBatch: false);
    }

    public override bool TryClose()
    {
        FadeOut(headerGroup);
        SlideOutDown(contentGroup);
        return base.TryClose();
    }

    /// <summary>Adjusts the height of the column to its sections.</summary>
    public void FitContent()
    {
        Column.ForceResize();
        Column.Height = communityNews.Y + communityNews.Height;
        draggablePanel.CalculateContentBounds();
    }

    /// <summary>
    /// Waits for two updates, because a section that is being destroyed still takes up space in the current frame.
    /// </summary>
    public void UpdateView() => MainThreadInvoker.InvokeOnNextUpdate(() => MainThreadInvoker.InvokeOnNextUpdate(() =>
    {
        this.OrNull()?.FitContent();
        draggablePanel.OrNull()?.ContentChanged(constrainMovement: true);
    }));

    /// <summary>Scrolls down until this position in the column is visible.</summary>
    public void ExpandComplete(float bottomEdge) => Scroll(-MathF.Max(0, Column.Y + bottomEdge - draggablePanel.Height));

    public void ScrollToNPS() => Scroll(-MathF.Min(0, (tutorialVideos.OrNull()?.Height ?? 0) + Column.Y));

    protected override void EngineStart()
    {
        base.EngineStart();
        this.OnButton(helpButton, "UI_SETTINGS_CHAT_SUPPORT", () => HelpshiftPopup.Show());

        // The menu is created again after each battle. A question that has been answered must not be shown again.
        if (CommunityNewsModel.Instance.NPSQuestion is { IsCompleted: false })
            AddSection(SurveyPath);
        if (CommunityNewsModel.Instance.CommunityVideos is { Count: > 0 })
            tutorialVideos = (TutorialVideoSection)AddSection(VideosPath);
        contentGroup.AddResizeAction(ScaleColumn);
        ScaleColumn();
    }

    private NComponent AddSection(string path)
    {
        var section = GuiUtil.InstantiateNComponent(Column, path)!;
        section.SetAsFirstSibling();
        FitContent();
        return section;
    }

    /// <summary>The column has a fixed width and is scaled to the width of the screen.</summary>
    private void ScaleColumn()
    {
        var scale = (contentGroup.Width - Margin) / draggablePanel.Width;
        draggablePanel.ScaleFromCenter(scale, 0, 0);
        draggablePanel.Height = contentGroup.Height / scale;
        draggablePanel.MoveTo(Margin / 2f, 0);
    }

    private void Scroll(float down)
    {
        if (down == 0)
            return;

        draggablePanel.AnimateContentMovement(
            new Vector3(0, down, 0), MathF.Min(MathF.Abs(down), LongestScroll), EasingFunctions.EaseOutSine);
        draggablePanel.CalculateContentBounds();
    }
}
