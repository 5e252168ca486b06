using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Client.GuildInfoCellDataType;

namespace Gloamcraft.Client;

/// <summary>The page of a guild's members. Leaders and co-leaders also see the applications above them.</summary>
public sealed class GuildInfoMemberTab : UITab
{
    public const long Nobody = -1;

    [Authored(Required = true)] private NScrollableList scrollableList;
    [Authored(Required = true)] private NComponent scrolleToTop;

    private ITimerInfo? timer;

    public GuildInfoPopup Popup => field ??= this.FindComponentInParents<GuildInfoPopup>(false)!;
    public GuildInfoSortType SortType { get; private set; }

    /// <summary>The id of the member whose row shows the buttons for leaders. Only one row does at a time.</summary>
    public long SelectedUserId
    {
        get;
        set
        {
            field = value;
            foreach (var cell in Cells.OfType<GuildLeaderMemberCell>())
                cell.FollowSelection();
        }
    } = Nobody;

    private IEnumerable<GuildInfoCell?> Cells => scrollableList.Renderers.Select(row => ((GuildInfoCellRenderer)row).Cell);

    public override void Selected()
    {
        base.Selected();
        Popup.HideMembers(false);
    }

    /// <summary>The rows fade out and in again, and are sorted while they are invisible.</summary>
    public void SortListByType(GuildInfoSortType type)
    {
        SortType = type;
        foreach (var cell in Cells.OfType<GuildMemberCell>())
            cell.AnimateMemberCell();
        PopulateListAfter(GuildMemberCell.HalfBlink);
    }

    /// <summary>Until then, the rows that are fading out show no changes.</summary>
    public void PopulateListAfter(float seconds)
    {
        NTimer.TerminateAndClear(ref timer);
        timer = InvokeAfterSeconds(seconds, PopulateList);
    }

    public int VictoriesOf(ClanMemberInfo member) => Popup.GuildInfo.LastChestInfo?.ContributionOf(member.userId)?.amount ?? 0;

    protected override void OnStart()
    {
        base.OnStart();
        Popup.Changed += () =>
        {
            if (timer is not { IsAlive: true })
                PopulateList();
        };
        this.OnButton(scrolleToTop, "UI_GUILD_CHAT_SCROLL", () => scrollableList.FocusOnIndex(0, animate: false));
        SafeSubscribe(scrollableList.MainPanel, NDraggableContentHolder.OnDraggableContentMoved, ShowWayUp);
        PopulateList();
    }

    private void PopulateList()
    {
        var guilds = GuildsModel.Instance;
        var guild = Popup.GuildInfo;
        var leads = Popup.IsMyGuild && guilds.UserIsLeaderOrCoLeader;
        var applications = leads ? guilds.JoinRequests!.ConvertAll(one => new GuildInfoCellData(Request, JoinRequest: one)) : [];
        List<GuildInfoCellData> rows =
            applications.Count > 0 ? [new(Header), .. applications, new(HeaderExpandSort)] : [new(HeaderSort)];
        rows.AddRange((guild.Additional?.GuildMembers ?? []).OrderByDescending(SortKeyOf).ThenBy(member => member.role)
            .Select((member, index) => new GuildInfoCellData(leads ? LeaderOrColeader : RegularMember, member, index + 1)));
        if (Services.SocialNetwork.IsOffered && (leads || Popup.IsMyGuild && guild.Type == ClanType.PublicClan))
            rows.Add(new GuildInfoCellData(Invite));
        scrollableList.DataProvider = rows;
        ShowWayUp();
    }

    private int SortKeyOf(ClanMemberInfo member) => SortType switch
    {
        GuildInfoSortType.Victories => VictoriesOf(member),
        GuildInfoSortType.Level => member.userInfo?.level ?? 0,
        _ => member.cardsDonated,
    };

    private void ShowWayUp() => scrolleToTop.VisibleAndEnabled = scrollableList.FirstVisibleRendererIndex > 0;
}
