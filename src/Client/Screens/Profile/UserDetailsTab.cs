using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// The contents of a profile on one scrolling page. Only the player's own profile contains the battle history and can be
/// edited.
/// </summary>
public sealed class UserDetailsTab : UITab
{
    [Authored(Required = true)] private NComponent contentScaler;
    [Authored(Required = true)] private NDraggableContentHolder draggablePanel;
    [Authored(Required = true)] private UserInfoGroup userInfoGroup;
    [Authored(Required = true)] private UserDetailsVIPInfo vipInfo;
    [Authored(Required = true)] private NList deckCardsList;
    [Authored(Required = true)] private NComponent editNameButton;
    [Authored(Required = true)] private BattleHistoryRenderer battleHistoryRenderer;
    [Authored(Required = true)] private GuildEffortController guildEffortController;
    [Authored(Required = true)] private NComponent LevelLabel;
    [Authored(Required = true)] private NComponent RatingLabel;
    [Authored(Required = true)] private NComponent ArenaBadgeTexture;
    [Authored(Required = true)] private NComponent ArenaLevelLabel;
    [Authored(Required = true)] private NComponent WinsLabel;
    [Authored(Required = true)] private NComponent HighestTrophiesLabel;
    [Authored(Required = true)] private NComponent CardFoundLabel;
    [Authored(Required = true)] private NComponent TotalDonationsLabel;

    private UserInfo userInfo = UserInfo.NullUser;
    private bool subscribed;

    private bool IsMine => userInfo.UserId == UserModel.Instance.UserId;

    public override void Initialize() => PopulateForUser(UserModel.Instance.UserInfo, GuildsModel.Instance.UserGuildEffort);

    public void PopulateForUser(UserInfo user, UserGuildEffort? guildEffort)
    {
        userInfoGroup.Data = vipInfo.Data = userInfo = user;
        LevelLabel.Label!.Text = user.Level.ToStringLookup();
        RatingLabel.Label!.Text = user.Rating.ToAmountString();
        ArenaBadgeTexture.Texture!.mainTexture = ArenaUtil.GetArenaIcon(user.ArenaLevel);
        ArenaLevelLabel.Label!.Text = ArenaUtil.GetArenaIdentificatorName(user.ArenaLevel);
        CardFoundLabel.Label!.Text = user.CardsObtained.ToStringLookup();
        TotalDonationsLabel.Label!.Text = user.CardDonationsTotal.ToAmountString();
        WinsLabel.Label!.Text = user.BattlesWon.ToAmountString();
        HighestTrophiesLabel.Label!.Text = user.MaxRating.ToAmountString();
        deckCardsList.DataProvider = user.ActiveWizardCards;
        battleHistoryRenderer.VisibleEnabledAndIncludeInLayout = IsMine;
        guildEffortController.Populate(user, guildEffort);
        if (guildEffort == null && !IsMine)
            FetchGuildEffort();
        AutofitUtil.FitToVerticalLayout(draggablePanel.ContentGroup);
        draggablePanel.ContentGroup!.ForceResize();
        SubscribeOnce();
    }

    public void ScrollToReplays() => battleHistoryRenderer.JumpIntoView();

    protected override void SizeChanged()
    {
        base.SizeChanged();
        if (contentScaler == null || Width <= 0f)
            return;
        var scale = MathF.Min(1f, Width / contentScaler.Width);
        contentScaler.Transform.LocalScale = Vector3.One * scale;
        contentScaler.Height = Height / scale;
        contentScaler.MoveTo((Width - contentScaler.Width * scale) / 2f, 0f);
        draggablePanel.ForceResize();
    }

    private static void EditAvatar()
    {
        AudioSystem.PostEvent("UI_PROFILE_EDIT_AVATAR_RELEASE");
        ChooseAvatarPopup.Show();
    }

    private void SubscribeOnce()
    {
        if (subscribed)
            return;
        subscribed = true;
        editNameButton.VisibleAndEnabled = IsMine;
        SafeSubscribe(editNameButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_PROFILE_EDIT_AVATAR_PRESS"));
        SafeSubscribe(editNameButton, MouseEvents.OnClick, EditAvatar);
        SafeSubscribe(deckCardsList, NBaseList.ItemRendererClicked, OnDeckCardsItemClicked);
        SafeSubscribe(GuildsModel.Instance, GuildsModel.GuildInfoUpdated, OnGuildInfoUpdated);
    }

    private void OnGuildInfoUpdated()
    {
        if (IsMine)
            guildEffortController.Populate(userInfo, GuildsModel.Instance.UserGuildEffort);
        else
            FetchGuildEffort();
    }

    private void FetchGuildEffort() => UserModel.Instance.FetchUserProfile(userInfo.UserId, (user, effort) =>
    {
        if (user != null && this.Alive())
            guildEffortController.Populate(user, effort ?? new UserGuildEffort());
    });

    private void OnDeckCardsItemClicked(EventArgs args)
    {
        var index = ((NBaseList.ItemRendererEventArgs)args).Index;
        var card = (UserCardInfo)deckCardsList.DataProvider![index]!;
        CardInfoPopup.ShowJustLooking(card.ToSpellDefinition(), deckCardsList.Renderers[index]);
    }
}
