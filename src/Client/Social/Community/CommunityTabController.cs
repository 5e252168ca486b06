namespace Gloamcraft.Client;

/// <summary>
/// The screen of news. Above them stand the beginners' videos and the survey, if the feed held any when it was made.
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

    private NComponent? tutorialVideos;

    private NGroup Column => draggablePanel.ContentGroup!;

    public override void Show()
    {
        base.Show();
        FadeIn(headerGroup);
        SlideInFromBelow(contentGroup);
        communityNews.ReloadNews(addBatch: false);
    }

    public override bool TryClose()
    {
        FadeOut(headerGroup);
        SlideOutDown(contentGroup);
        return base.TryClose();
    }

    /// <summary>The column is as high as its sections.</summary>
    public void FitContent()
    {
        Column.ForceResize();
        Column.Height = communityNews.Y + communityNews.Height;
        draggablePanel.CalculateContentBounds();
    }

    /// <summary>For a section that is being destroyed: it still takes its room in this frame.</summary>
    public void UpdateView() => MainThreadInvoker.InvokeOnNextUpdate(() => MainThreadInvoker.InvokeOnNextUpdate(() =>
    {
        this.OrNull()?.FitContent();
        draggablePanel.OrNull()?.ContentChanged(constrainMovement: true);
    }));

    /// <summary>Brings that place of the column into view, if it lies below.</summary>
    public void ExpandComplete(float bottomEdge) => Scroll(-MathF.Max(0, Column.Y + bottomEdge - draggablePanel.Height));

    public void ScrollToNPS() => Scroll(-MathF.Min(0, (tutorialVideos?.Height ?? 0) + Column.Y));

    protected override void EngineStart()
    {
        base.EngineStart();
        this.OnButton(helpButton, "UI_SETTINGS_CHAT_SUPPORT", () => HelpshiftPopup.Show());

        // The menu is made anew after each battle: a question that has its answer is not asked again.
        if (CommunityNewsModel.Instance.NPSQuestion is { IsCompleted: false })
            AddSection(SurveyPath);
        if (CommunityNewsModel.Instance.CommunityVideos is { Count: > 0 })
            tutorialVideos = AddSection(VideosPath);
        contentGroup.AddResizeAction(FitScreen);
        FitScreen();
    }

    private NComponent AddSection(string path)
    {
        var section = GuiUtil.InstantiateNComponent(Column, path)!;
        section.SetAsFirstSibling();
        FitContent();
        return section;
    }

    /// <summary>The column keeps its width, and is scaled to the screen's.</summary>
    private void FitScreen()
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
