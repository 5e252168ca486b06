using static Gloamcraft.Client.GuildInfoCellDataType;

namespace Gloamcraft.Client;

/// <summary>A row on the page of a guild's members. It contains the cell that its item needs.</summary>
public sealed class GuildInfoCellRenderer : NRenderer, ICheckedContent
{
    private const string Folder = "UIPrefabs/Guilds/";

    private string? cellTemplate;

    public GuildInfoCell? Cell { get; private set; }

    public void Check(Action<string> report)
    {
        foreach (var type in Enum.GetValues<GuildInfoCellDataType>())
        {
            if (!Content.Exists(TemplateOf(type)))
                report($"a row of the type {type} needs the template {TemplateOf(type)}");
        }
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not GuildInfoCellData row)
            return;
        if (cellTemplate != TemplateOf(row.Type))
        {
            Cell?.SceneObject.DestroyImmediate();
            Cell = InstantiateChild<GuildInfoCell>(cellTemplate = TemplateOf(row.Type))!;
            Cell.VisibleAndEnabled = true;
            ForceResize();
        }
        Cell!.Populate(row);
    }

    private static string TemplateOf(GuildInfoCellDataType type) => type switch
    {
        RegularMember => Folder + "GuildMemberCellGroup",
        LeaderOrColeader => Folder + "GuildMemberCellLeaderViewCell",
        Request => Folder + "GuildMemberRequestCellGroup",
        Invite => Folder + "GuildMemberInviteCellGroup",
        _ => Folder + "GuildMemberSortCell",
    };
}
