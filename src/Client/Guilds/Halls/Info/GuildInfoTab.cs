namespace Gloamcraft.Client;

/// <summary>The page with the description of the guild.</summary>
public sealed class GuildInfoTab : UITab
{
    [Authored(Required = true)] private GuildHeaderGroup headerGroup;
    [Authored(Required = true)] private GuildInfoChestModule chestModule;

    private GuildInfoPopup Popup => field ??= this.FindComponentInParents<GuildInfoPopup>(false)!;

    public override void Selected()
    {
        base.Selected();
        Popup.HideMembers(true);
    }

    public override void Refresh()
    {
        headerGroup.PopulateGuildHeaderWithGuildInfo(Popup.GuildInfo);
        chestModule.PopulateGuildHeaderWithGuildInfo(Popup.GuildInfo);
    }

    protected override void OnStart()
    {
        base.OnStart();
        Popup.Changed += Refresh;
        Refresh();
    }
}
