using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A member's request for a card. It shows the progress, the player's own copies and a button to donate one.</summary>
public sealed class GuildCardRequestRenderer : NRenderer
{
    private const float HintSeconds = 10;

    /// <summary>The maximum number of icons in the row. For larger requests each icon stands for several copies.</summary>
    private const int MostIcons = 10;

    [Authored(Required = true)] private NGroup normalMessageContent;
    [Authored(Required = true)] private NGroup customMessageContent;
    [Authored(Required = true)] private PlayerCardRenderer cardRenderer;
    [Authored(Required = true)] private NLocalizedLabel calloutTitleLabel;
    [Authored(Required = true)] private UILabel cardsDonatedLabel;
    [Authored(Required = true)] private NList CardDonatedList;

    /// <summary>The number of the player's own copies. It is shown above the button or in its place.</summary>
    [Authored(Required = true)] private NGroup topCardsInDeckGroup;
    [Authored(Required = true)] private NGroup bottomCardsInDeckGroup;
    [Authored(Required = true)] private NComponent cardRequestInfoButton;
    [Authored(Required = true)] private ButtonZl cardsDonateButton;

    public float CustomMessageHeight => customMessageContent.Height;

    private static GuildsModel Guilds => GuildsModel.Instance;
    private CardRequestInfo Request => (CardRequestInfo)Data!;
    private bool IsOwn => Request.userId == UserModel.Instance.UserId;

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(cardsDonateButton, "UI_GUILD_CARD_DONATE", Donate);
        this.OnButton(cardRequestInfoButton, "UI_GUILD_CARD_REQUEST_INFO", Explain);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not CardRequestInfo request)
            return;
        var isDivider = request.id < 0;
        customMessageContent.Visible = isDivider;
        normalMessageContent.VisibleAndEnabled = !isDivider;
        if (isDivider)
        {
            customMessageContent.MainLabelAsLocalizedLabel!.SetLocalizationSettings(
                "guild_card_donation_unread_info", request.requestedCount.ToStringLookup());
            return;
        }
        var type = (SpellType)request.spellType;
        cardRenderer.Data = type;
        ShowProgress(request, SpellTypeUtil.SpellSettings(type)!);
        ShowStock(CardModel.Instance.GetSpellDefintion(type) ?? SpellTypeUtil.GetBaseSpellDefinition(type));
        cardsDonateButton.VisibleAndEnabled = !IsOwn;
        cardsDonateButton.SetBlue(GuildValidation.CanDonate(request));
        if (GuildsScreen.IsShowingTab(GuildsScreen.GuildCardDonationTabIndex))
            GuildChatModel.Instance.RefreshLastUnreadCardRequest(request);
    }

    private void ShowProgress(CardRequestInfo request, SpellSettings card)
    {
        if (IsOwn)
        {
            calloutTitleLabel.SetLocalizationSettings("guild_card_request_request_info_self", card.Title);
        }
        else
        {
            calloutTitleLabel.SetLocalizationSettings(
                "guild_card_request_request_info", Guilds.GetSenderUser(request.userId).name ?? "", card.Title);
        }
        var donated = request.NumOfDonatedCard();
        cardsDonatedLabel.Text = GuildTexts.Share(donated, request.requestedCount);
        var icons = Math.Min(request.requestedCount, MostIcons);
        CardDonatedList.DataProvider = Enumerable.Range(0, icons)
            .Select(index => new DonatedCardItemInfo(card.Rarity, index * request.requestedCount >= donated * icons)).ToList();
    }

    private void ShowStock(SpellDefinition card)
    {
        topCardsInDeckGroup.Visible = !IsOwn;
        bottomCardsInDeckGroup.Visible = IsOwn;
        (IsOwn ? bottomCardsInDeckGroup : topCardsInDeckGroup).MainLabelAsLocalizedLabel!.SetLocalizationSettings(
            "guild_card_request_card_count", card.Count.ToStringLookup(), card.NextBigUpgrade.Cards.ToStringLookup());
    }

    private void Donate()
    {
        if (!GuildValidation.CanDonate(Request, out var error))
        {
            Toaster.Toast(error);
            return;
        }
        // These values are read now, because the row may show another request or none when the response arrives.
        var reward = GuildsModel.GuildSettings.GetRewardForDonation((SpellType)Request.spellType);
        var flight = GetComponentInParents<FlyingCurrencySynchronizer>(true);
        var from = cardsDonateButton.PivotPosition(0.5f, 0.5f);
        Guilds.DonateCard(Request, 1, isGiven =>
        {
            if (isGiven && reward != null)
                ThrowReward(reward, from, flight);
            // The other rows also show the number of copies and the daily limit.
            this.OrNull()?.List?.UpdateRenderers();
        });
    }

    /// <summary>
    /// This screen, or even the whole menu, may be closed when the server answers. The experience must be added nevertheless. The
    /// gold arrives with the next wallet update.
    /// </summary>
    private static void ThrowReward(
        Battle.GuildSettings.DonateRewardsPerRarity reward, Vector3 from, FlyingCurrencySynchronizer? guildHeader)
    {
        if (guildHeader.Alive())
            guildHeader.Animate(reward.RewardInGold, reward.RewardInXp, from);
        else
            FlyingCurrency.ThrowExperience(from, ApplicationHeaderController.Instance?.XpCurrencyGroup, reward.RewardInXp);
    }

    private void Explain()
    {
        if (IsOwn)
        {
            CardDonationInfoPopup.Show(Request, isInfoPopup: true);
            return;
        }
        if (HintController.Instance.TopHint != null)
        {
            HintController.Instance.CloseAll(force: true);
            return;
        }
        var given = Guilds.MyMemberInfo?.dailyDonations ?? 0;
        var limit = GuildsModel.GuildSettings.GetDailyDonationLimit(UserModel.Instance.Level);
        var key = given < limit ? "guild_card_donation_request_hint" : "guild_card_donation_request_daily_limit_hint";
        var text = NLocalization.Get(key, [given.ToStringLookup(), limit.ToStringLookup()]);
        PointRightHint.ShowNoTitle(text, cardRequestInfoButton, HintSeconds).CloseStrategy =
            HintController.CloseStrategy.AnyClickOrDrag;
    }
}
