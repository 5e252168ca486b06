namespace Gloamcraft.Client;

/// <summary>
/// The profile of a player. For another player, the caller must fetch the profile first. The data about the guild may be
/// added later.
/// </summary>
public sealed partial class UserDetailsPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/PlayerProfile/UserDetailsPopup";
    private const int TooHighDepth = 130, LoweredDepth = 125;

    [Authored(Required = true)] private NGroup userContentGroup;
    [Authored(Required = true)] private UserDetailsTab userDetailsTemplate;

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
