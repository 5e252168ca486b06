using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <param name="Contributor">Null for the first row, which shows the chest itself.</param>
/// <param name="Contributors">The number of rows after the first one.</param>
public sealed record GuildEventRendererData(ClanChestInfo Chest, ClanChestContributorInfo? Contributor, int Contributors)
{
    public bool IsHeader => Contributor == null;
}

/// <summary>A row of the guild chest popup. It contains the view that its item needs.</summary>
public sealed class GuildEventRenderer : NRenderer
{
    [Authored(Required = true)] private GuildEventPopupHeaderRenderer headerTemplate;
    [Authored(Required = true)] private GuildEventContributorRenderer contributorTemplate;

    private NRenderer? view;

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not GuildEventRendererData row)
            return;
        NRenderer template = row.IsHeader ? headerTemplate : contributorTemplate;
        if (view?.GetType() != template.GetType())
        {
            view?.SceneObject.DestroyImmediate();
            view = InstantiateChild<NRenderer>(template)!;
        }
        ForceResize();
        view.Index = Index;
        view.Data = row;
    }
}
