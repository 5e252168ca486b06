using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The open card requests of the guild, with the oldest first.</summary>
public sealed class GuildCardDonationTab : GuildFeedTab
{
    /// <summary>The id of the divider above the new requests. Its requested count is the number of these requests.</summary>
    public const int DividerId = -1;

    [Authored(Required = true)] private NGroup lockedContent;
    [Authored(Required = true)] private NGroup wholeContent;
    [Authored(Required = true)] private NComponent noCardsRequestLabel;

    private List<CardRequestInfo> renderedCardDonations = [];

    public FlyingCurrencySynchronizer? FlyingCurrencySynchronizer { get; private set; }

    protected override long LastReadTime => (long)Chat.GuildCardRequestsLastReadTime;
    protected override int DividerIndex => renderedCardDonations.FindIndex(row => row.id == DividerId);
    protected override int FirstRowInView => messageList.FirstFullyVisibleRendererIndex;
    protected override int LastRowInView => messageList.LastFullyVisibleRendererIndex;

    private static bool IsLocked => GuildsModel.GuildSettings.DonationLocked(UserModel.Instance.Level);

    /// <summary>Shows the cards that the guild has donated since the player last looked.</summary>
    public static void CheckForUnseenCardDonationsToMyRequest()
    {
        if (Guilds.NumberOfUnseenCardDonationsNotifications > 0 && UserPlayerPrefs.GuildCardDonationUnlocked.IsStored
            && !PopupManager.Instance.IsAnyPopupOpened
            && Guilds.CardRequests?.FindLast(request => request.userId == UserModel.Instance.UserId) is { } mine)
        {
            CardDonationInfoPopup.Show(mine, isInfoPopup: false);
        }
    }

    public override void Initialize()
    {
        base.Initialize();
        SafeSubscribe(Guilds, GuildsModel.CardDonationRequestUpdated, OnCardDonationRequestUpdated);
        SafeSubscribe(Guilds, GuildsModel.CardDonationRequestSent, () => myMessageWasSent = true);
        FlyingCurrencySynchronizer = SceneObject.AddComponentIfDoesntExist<FlyingCurrencySynchronizer>();
        FlyingCurrencySynchronizer.ComponentsToHide.AddRange(guildScreen!.ClanHeaderInfoGroup, guildScreen.CardRequestButton);
        SafeSubscribe(TabController!.MyComponent, UITabsController.TabChanged, FlyingCurrencySynchronizer.Stop);
    }

    public override void Selected()
    {
        base.Selected();
        lockedContent.Visible = IsLocked;
        wholeContent.VisibleAndEnabled = !IsLocked;
        if (IsLocked)
        {
            lockedContent.MainLabelAsLocalizedLabel!.SetLocalizationSettings(
                "guild_card_donation_locked", GuildsModel.GuildSettings.LevelToUnlockDonations.ToStringLookup());
            return;
        }
        Guilds.MarkDonationUnlockedNotificationSeen();
        spinnerGroup!.Visible = !Guilds.GuildInitialized;
        if (!Guilds.GuildInitialized)
        {
            noCardsRequestLabel.Visible = false;
            return;
        }
        HideIndicators();
        OnLoggedIn();
        CheckForUnseenCardDonationsToMyRequest();
    }

    protected override void InitializeGuildHeaderOnSelected() => guildScreen!.SetGuildHeaderActive(true, !IsLocked, false, false);

    protected override long TimeOfRow(int index) => renderedCardDonations[index].timestamp;

    protected override void OnLoggedIn()
    {
        if (!UpdateRequestsForRendering())
            return;
        var lastRead = UserPlayerPrefs.GuildCardDonationsLastReadTime.GetLong();
        InsertDivider(renderedCardDonations, request => request.timestamp <= lastRead,
            unread => new CardRequestInfo { id = DividerId, requestedCount = unread });
        Open(renderedCardDonations);
    }

    private bool UpdateRequestsForRendering()
    {
        if (!Chat.IsLoggedIn)
            return false;
        renderedCardDonations = [.. (Guilds.CardRequests ?? []).Where(Guilds.IsOpen).OrderBy(request => request.timestamp)];
        noCardsRequestLabel.Visible = renderedCardDonations.Count == 0;
        return true;
    }

    private void OnCardDonationRequestUpdated()
    {
        if (UpdateRequestsForRendering())
            Follow(renderedCardDonations, slack: 0);
        if (IsGloballyVisibleAndNotTransparent && GuildsScreen.IsShowingTab(GuildsScreen.GuildCardDonationTabIndex))
            CheckForUnseenCardDonationsToMyRequest();
    }
}
