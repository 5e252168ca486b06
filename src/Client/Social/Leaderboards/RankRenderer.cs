using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Any row of a ranking: a player, a heading, or the row about the legendary arena.</summary>
public sealed class RankRenderer : UserInfoRenderer
{
    /// <summary>Raised when a player's row is clicked. It bubbles up.</summary>
    public static readonly EventType ClickedOnUser = EventManager.CreateEventType();

    private const int OwnGlobalRow = 2, GlobalTitleRow = 3;
    private const float LeadingAvatarScale = 1.15f;

    private static readonly string[] Medals = ["gold", "silver", "bronze"];

    [Authored(Required = true)] private NGroup rankContent, headerContent, LegendaryTeaserGroup;
    [Authored(Required = true)] private NLabel rankLabel, userNameLabel, userClanLabel, ratingLabel;
    [Authored(Required = true)] private NComponent rankChangeSprite, positionBg, availabilitySprite;
    [Authored(Required = true)] private AvatarGroup avatarGroup;
    [Authored(Required = true)] private NLocalizedLabel headerLabel, teaserWords;

    /// <summary>Counted from 1. It is 0 until the server has sent it.</summary>
    public int Rank =>
        IsFriendRow ? Index : IsOwnGlobalRow ? LeaderboardsModel.Instance.MyGlobalPosition + 1 : Index - GlobalTitleRow;

    private bool IsFriendRow => List is RankScrollableList { IsFriendLeaderboards: true };
    private bool IsOwnGlobalRow => !IsFriendRow && Index == OwnGlobalRow;
    private bool IsTeaser => Data is LeaderboardsController.LegendaryLeaderboardTeaser;

    private static int TrophiesToLegends => Game.Settings.ArenaSettings!.TrophiesOfLegends - UserModel.Instance.Rating;

    /// <summary>
    /// A player who has reached the legendary arena stays there after a few defeats, so the arena is checked too.
    /// </summary>
    private static bool IsAmongLegends =>
        TrophiesToLegends <= 0 || UserModel.Instance.ArenaLevel == Game.Settings.ArenaSettings!.ArenaInfos[^1].ArenaLevel;

    protected override void OnAwake()
    {
        base.OnAwake();
        this.OnButton(this, "UI_LEADERBOARDS_PLAYER", OnRowClicked);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        Enabled = User != null || IsTeaser;
        rankContent.Visible = User != null;
        LegendaryTeaserGroup.Visible = IsTeaser;
        headerContent.Visible = Data is LeaderboardsController.HeaderData;
        if (User != null)
            ShowPlayer(User);
        else if (Data is LeaderboardsController.HeaderData title)
            headerLabel.SetLocalizationSettings(title.KeyTemplate, title.Parameters);
        else if (IsTeaser)
            ShowLegends();
    }

    private void ShowLegends() => teaserWords.SetLocalizationSettings(
        IsAmongLegends ? "leaderboard_legendary_arena_reached" : "leaderboard_legendary_arena_text",
        Game.Settings.ArenaSettings!.TrophiesOfLegends.ToAmountString());

    private void ShowPlayer(UserInfo user)
    {
        var isMe = user.UserId == UserModel.Instance.UserId;
        // The data from the server may contain an outdated name or avatar of the player.
        var shown = isMe ? LeaderboardsModel.Instance.Me : user;
        rankContent.Background!.Sprite!.SpriteName = isMe ? "ui_panel_gold" : "ui_panel";
        ShowPosition(user.PreviousGlobalPosition + 1);
        avatarGroup.Data = shown;
        avatarGroup.ScaleFromCenter(Index == (IsFriendRow ? 1 : OwnGlobalRow) ? LeadingAvatarScale : 1);
        userNameLabel.Label!.Text = shown.UserName;
        ratingLabel.Label!.Text = user.Rating.ToAmountString();
        var secondLine = IsFriendRow ? SocialNetworkModel.Instance.GetUserName(user.UserId)
            : isMe ? GuildsModel.Instance.MyGuild?.Name : user.UserClanName;
        userClanLabel.Label!.Text = secondLine;
        userClanLabel.VisibleEnabledAndIncludeInLayout =
            !string.IsNullOrWhiteSpace(secondLine) && secondLine != shown.UserName;
        userClanLabel.Parent!.ForceResize();
        ShowSprite(availabilitySprite,
            (IsFriendRow ? FriendsModel.Instance.GetFriend(user.UserId)?.AvailabilityStatus : null) switch
            {
                AvailabilityStatus.Busy => "ui_leaderboards_status_busy",
                AvailabilityStatus.Available => "ui_leaderboards_status_online",
                _ => null,
            });
    }

    private void ShowPosition(int former)
    {
        var position = Rank;
        rankLabel.Label!.Text = position > 0 ? position.ToStringLookup() + "." : "";
        ShowSprite(rankChangeSprite, IsFriendRow || former == 0 || former == position ? null
            : former > position ? "ui_rankPosition_up" : "ui_rankPosition_down");
        positionBg.Visible = !IsOwnGlobalRow && position > 0 && position <= Medals.Length;
        if (positionBg.Visible)
        {
            positionBg.Texture!.mainTexture =
                NResources.Load<Texture>("UITextures/Leaderboards/ui_leaderboards_" + Medals[position - 1]);
        }
    }

    private static void ShowSprite(NComponent sign, string? sprite)
    {
        sign.Visible = sprite != null;
        if (sprite != null)
            sign.Sprite!.SpriteName = sprite;
    }

    private void OnRowClicked()
    {
        if (User != null)
            Dispatch(ClickedOnUser, new EventArgs(this, true, true));
        else if (IsTeaser && !IsAmongLegends)
            Toaster.ToastLocalized("leaderboard_legendary_arena_toast", TrophiesToLegends.ToAmountString());
    }
}
