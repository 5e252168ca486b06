using System.Collections;

namespace Gloamcraft.Client;

/// <summary>A list of rankings. Headings are lower than other rows, and the first player's row can be higher.</summary>
public sealed class RankScrollableList : NScrollableList
{
    private static readonly Dimension TitleHeight = new(30);

    [Authored] public bool IsFriendLeaderboards;
    [Authored] private Dimension firstRendererHeight;

    public override float GetPrimaryRendererSize(object? item) =>
        item is LeaderboardsController.HeaderData ? TitleHeight
        : DataProvider is { Count: > 1 } rows && rows[1] == item ? firstRendererHeight
        : base.GetPrimaryRendererSize(item);

    public void ShowFromTop(IList rows)
    {
        DataProvider = rows;
        FocusOnIndex(0, animate: false);
    }
}
