using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Shows who has donated to the player's request. It lists either all donations or only the new ones, which then fly to the
/// collection.
/// </summary>
public sealed class CardDonationInfoPopup : Popup
{
    public const string PopupPath = "UIPrefabs/Guilds/CardDonationInfoPopup";

    private const float FlightSeconds = 0.6f;

    [Authored(Required = true)] private NLocalizedLabel titleLabel;
    [Authored(Required = true)] private NGroup cardRendererGroup;
    [Authored(Required = true)] private CardFrameExplosionAnimator cardImage3d;
    [Authored(Required = true)] private NScrollableList donatorsList;
    [Authored(Required = true)] private NLocalizedLabel cardAmountLabel;
    [Authored(Required = true)] private NComponent noDonationsLabel;

    private CardRequestInfo currentCardRequestInfo = null!;
    private bool isInfoPopup;
    private bool isFlying;

    /// <param name="isInfoPopup">If true, all donations are listed and none is marked as seen.</param>
    public static CardDonationInfoPopup Show(CardRequestInfo request, bool isInfoPopup) => new MenuScope()
        .Backdrop(fadesAway: true).HideHeader()
        .Open<CardDonationInfoPopup>(PopupPath, popup => popup.Initialize(request, isInfoPopup));

    public override void PerformDefaultAction()
    {
    }

    public override void Close(bool forceClose = false)
    {
        if (isInfoPopup)
            base.Close(forceClose);
        else if (!isFlying)
            FlyToCollection(() => base.Close(forceClose));
    }

    /// <summary>Returns one entry per donor, in the order of their first donations after that time.</summary>
    internal static List<CardDonation> GiftsByDonor(CardRequestInfo request, long after) =>
    [
        .. request.donations.Where(gift => gift.timestamp > after).GroupBy(gift => gift.donorUserId)
            .Select(gifts => new CardDonation { donorUserId = gifts.Key, numCards = gifts.Sum(gift => gift.numCards) }),
    ];

    protected override void Subscribe()
    {
        base.Subscribe();
        this.EndWithMembership();
        SafeSubscribe(GuildsModel.Instance, GuildsModel.CardDonationRequestUpdated, args =>
        {
            if (!isInfoPopup && args is CardRequestEventArgs { Request: var request } && request.id == currentCardRequestInfo.id)
                Initialize(request, isInfo: false);
        });
    }

    /// <summary>The base method would also play the closing sound, which follows when the cards have arrived.</summary>
    protected override void OnConfirmClicked()
    {
        GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.ConfirmReleaseSound);
        Close();
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (!isInfoPopup)
            GuildChatModel.Instance.RefreshLastUnreadCardDonation();
    }

    private void Initialize(CardRequestInfo request, bool isInfo)
    {
        currentCardRequestInfo = request;
        isInfoPopup = isInfo;
        var type = (SpellType)request.spellType;
        cardImage3d.SetData(CardModel.Instance.GetSpellDefintion(type) ?? SpellTypeUtil.GetBaseSpellDefinition(type));
        titleLabel.KeyTemplate = isInfo ? "guild_card_donation_popup_title_info" : "guild_card_donation_popup_title";
        var gifts = GiftsByDonor(request, isInfo ? long.MinValue : UserPlayerPrefs.GuildCardDonationsLastReadTime.GetLong());
        donatorsList.DataProvider = gifts;
        noDonationsLabel.Visible = gifts.Count == 0;
        cardAmountLabel.SetLocalizationSettings(isInfo ? "guild_card_donation_progress_info" : "guild_card_donation_count_info",
            gifts.Sum(gift => gift.numCards).ToStringLookup(), request.requestedCount.ToStringLookup());
    }

    /// <summary>The card tilts towards its destination, shrinks, and fades out during the last third of the flight.</summary>
    private void FlyToCollection(Action onLanded)
    {
        const float Lean = 20, TurnSpeed = 7.5f, Shrinkage = 0.75f;
        isFlying = true;
        AudioSystem.PostEvent("UI_GUILD_CARD_DONATION_FLY_START");
        var card = cardRendererGroup;
        card.IncludeInLayout = false;
        var from = card.PivotPosition(0.5f, 0.5f);
        var to = ApplicationNavigationController.Instance?.HomeScreenButton?.PivotPosition(0.5f, 0.5f) ?? from;
        AddAnimation01(way =>
        {
            var heading = Quaternion.Look(Vector3.Forward + (from - to) * (Lean * Clock.FrameTime));
            card.RotateTo(Quaternion.Slerp(card.Transform.LocalRotation, heading, TurnSpeed * Clock.FrameTime));
            card.ScaleFromCenter(1 - Shrinkage * way);
            card.SetPivotPosition(Vector3.Lerp(from, to, way), 0.5f, 0.5f);
            card.Alpha = MathF.Min(1, 3 * (1 - way));
        }, EasingFunctions.EaseInOutSine, FlightSeconds, callback: onLanded);
    }
}
