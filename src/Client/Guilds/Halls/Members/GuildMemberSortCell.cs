using System.Linq;

namespace Gloamcraft.Client;

/// <summary>The heading of the applications, or the heading of the members with the selection of the order.</summary>
public sealed class GuildMemberSortCell : GuildInfoCell
{
    [Authored(Required = true)] private StringStepper sortType;
    [Authored(Required = true)] private UISprite sortSprite;
    [Authored(Required = true)] private NComponent dividerSprite;
    [Authored(Required = true)] private NComponent title;
    [Authored(Required = true)] private NComponent sortGroup;

    public override void Populate(GuildInfoCellData row)
    {
        title.Visible = row.Type == GuildInfoCellDataType.Header;
        dividerSprite.Visible = row.Type == GuildInfoCellDataType.HeaderExpandSort;
        sortGroup.VisibleAndEnabled = !title.Visible;
        sortType.Data ??= [.. Enum.GetNames<GuildInfoSortType>().Select(name => NLocalization.Get("guild_sort_type_" + name))];
        sortType.CurrentIndex = (int)Tab.SortType;
        ShowIcon();
    }

    protected override void OnStart()
    {
        base.OnStart();
        sortType.OnValueChanged += (_, index) =>
        {
            if (index != (int)Tab.SortType)
                Tab.SortListByType((GuildInfoSortType)index);
            ShowIcon();
        };
    }

    private void ShowIcon() => sortSprite.SpriteName = Tab.SortType switch
    {
        GuildInfoSortType.Victories => "ui_guilds_vp_icon",
        GuildInfoSortType.Level => "ui_guilds_lvl1_icon",
        _ => "ui_guilds_card_icon",
    };
}
