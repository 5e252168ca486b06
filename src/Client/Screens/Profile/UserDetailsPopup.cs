namespace Gloamcraft.Client;

/// <summary>
/// The profile of a player. <see cref="Fetch"/> opens another player's. The data about the guild may be added later.
/// </summary>
public sealed partial class UserDetailsPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/PlayerProfile/UserDetailsPopup";
    private const string NotFetchedKey = "guild_request_user_error";
    private const int TooHighDepth = 130, LoweredDepth = 125;

    [Authored(Required = true)] private NGroup userContentGroup;
    [Authored(Required = true)] private UserDetailsTab userDetailsTemplate;

    /// <summary>The id of the player whose profile was requested last.</summary>
    private static long requestedUser;

    private UserInfo userInfo = UserInfo.NullUser;
    private UserGuildEffort? guildEffort;
    private bool scrollToReplays;

    public override bool CanBeClosed => true;

    public static UserDetailsPopup Show(UserInfo userInfo, UserGuildEffort? guildEffort, bool scrollToReplays) => new MenuScope()
        .BackdropNoOverdraw()
        .TitleAndBackButton(NLocalization.Get("player_profile_popup_title"))
        .Open<UserDetailsPopup>(TemplatePath, popup =>
        {
            popup.userInfo = userInfo;
            popup.guildEffort = guildEffort;
            popup.scrollToReplays = scrollToReplays;
        });

    public static UserDetailsPopup ShowMe() => Show(UserModel.Instance.UserInfo, GuildsModel.Instance.UserGuildEffort, false);

    /// <summary>Fetches the profile of another player and shows it. If the server does not send it, a message says so.</summary>
    /// <param name="origin">The clicked component, or one that contains it.</param>
    /// <param name="userId">Null if there is no such player.</param>
    public static void Fetch(NComponent origin, long? userId)
    {
        if (userId is not { } id)
        {
            Toaster.ToastLocalized(NotFetchedKey);
            return;
        }
        requestedUser = id;
        var topPopup = PopupManager.Instance.TopPopup;
        UserModel.Instance.FetchUserProfile(id, (user, effort) =>
        {
            // Prevents a second profile after a double click, and ignores the response if the player has opened something else or
            // clicked on another player.
            if (id != requestedUser || PopupManager.Instance.TopPopup != topPopup
                || origin.OrNull() is not { GlobalVisible: true })
            {
                return;
            }
            if (user == null)
                Toaster.ToastLocalized(NotFetchedKey);
            else
                Show(user, effort, false);
        });
    }

    protected override void OnStart()
    {
        base.OnStart();
        MakeRoomForChallenge();
        var userDetails = userContentGroup.InstantiateChild<UserDetailsTab>(userDetailsTemplate)!;
        userContentGroup.ForceResize();
        userDetails.PopulateForUser(userInfo, guildEffort);
        PanelsAdded();
        if (MyComponent.PanelAddon is { depth: >= TooHighDepth })
            GuiUtil.SetPanel(MyComponent, LoweredDepth);
        PopulateFriendData();
        if (scrollToReplays)
            userDetails.ScrollToReplays();
    }
}
