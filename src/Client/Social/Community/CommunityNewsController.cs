using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The news in two columns. Scrolling beyond the end loads more.</summary>
public sealed class CommunityNewsController : NGroup
{
    [Authored(Required = true)] private NList leftList, rightList;
    [Authored(Required = true)] private NDraggableContentHolder draggablePanel;
    [Authored(Required = true)] private NComponent noNewsLabel;
    [Authored] private Dimension minimumDimension = new(20), textNewsHeight = new(254), videoNewsHeight = new(510);
    [Authored] private Dimension narrowTextNewsHeight = new(336);
    [Authored] private int newsPerBatchLoaded = 8;

    /// <summary>True if the column is scaled down so much that its articles need a larger font and higher tiles.</summary>
    public static bool IsNarrow => Screen.Width < Screen.Height * 1.5f;

    private static CommunityNewsModel Model => CommunityNewsModel.Instance;

    public float GetRendererHeight(MailWrapper? item) => item?.ContentType switch
    {
        Mail.TypeMessage => IsNarrow ? narrowTextNewsHeight : textNewsHeight,
        Mail.TypePoster or Mail.TypeVideo => videoNewsHeight,
        _ => 0f,
    };

    public void ReloadNews(bool addBatch)
    {
        var news = Model.CommunityNews;
        var shown = leftList.Renderers.Count + rightList.Renderers.Count;
        if (addBatch && shown == news.Count)
            return;

        // If the list was shorter than one batch and has grown, the first batch is filled up.
        LayOut([.. news.Take(Math.Max(newsPerBatchLoaded, addBatch ? shown + newsPerBatchLoaded : shown))]);
        noNewsLabel.Visible = news.Count == 0;
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Model, CommunityNewsModel.NewsUpdated, () => ReloadNews(addBatch: false));
        SafeSubscribe(draggablePanel, NDraggableContentHolder.OnAnimateSpringPushback, args =>
        {
            if (args is NDraggableContentHolder.AnimateSpringPushbackArgs { Constraint.y: > 0 })
                ReloadNews(addBatch: true);
        });
        // The mouse wheel can't move the content beyond the end, so it loads more as soon as it is turned there.
        SafeSubscribe(draggablePanel, NDraggableContentHolder.DraggableContentHolderScrolled, args =>
        {
            if (args is ScrollArgs { Delta: > 0 } && !draggablePanel.IsContentCutOffOnTheBottom)
                ReloadNews(addBatch: true);
        });
        FitScreen(() => ReloadNews(addBatch: false));
    }

    private void LayOut(List<MailWrapper> items)
    {
        List<NewsData> left = [], right = [];
        float leftHeight = 0, rightHeight = 0;
        foreach (var item in items)
        {
            var goesLeft = leftHeight <= rightHeight;
            (goesLeft ? left : right).Add(new NewsData(item, IsCentered: item == items[^1] && leftHeight == rightHeight));
            (goesLeft ? ref leftHeight : ref rightHeight) += GetRendererHeight(item);
        }

        leftList.DataProvider = left;
        rightList.DataProvider = right;
        Height = MathF.Max(leftHeight, rightHeight) + minimumDimension;
        GetComponentInParents<CommunityTabController>(true)!.FitContent();
    }
}
