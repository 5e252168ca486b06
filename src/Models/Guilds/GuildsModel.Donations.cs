using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Models.UserPlayerPrefs;

namespace Gloamcraft.Models;

/// <summary>Asking the guild for cards, and giving them.</summary>
public sealed partial class GuildsModel
{
    /// <summary>A request came, changed or went. Carries <see cref="CardRequestEventArgs"/>.</summary>
    public static readonly EventType CardDonationRequestUpdated = EventManager.CreateEventType();

    /// <summary>The server has taken the player's own request; the request itself comes through the chat.</summary>
    public static readonly EventType CardDonationRequestSent = EventManager.CreateEventType();
    public static readonly EventType CardDonationsUnlocked = EventManager.CreateEventType();

    public List<CardRequestInfo>? CardRequests => MyGuild?.Additional?.CardRequests;

    /// <summary>Until the player may ask again; negative from then on.</summary>
    public TimeSpan MyCardRequestRemainingTime => MyGuild?.Additional is { } held
        ? TimeUntil(held.LastCardRequestTimestamp + GuildSettings.CardRequestDuration)
        : TimeSpan.Zero;

    public bool CanRequestCard =>
        IsInGuild && MyCardRequestRemainingTime <= TimeSpan.Zero && !GuildSettings.DonationLocked(MyLevel);

    /// <summary>Gifts to the player's last request; a request that they have filled counts as one piece of news.</summary>
    public int NumberOfUnseenCardDonationsNotifications
    {
        get
        {
            if (!IsInGuild)
                return 0;
            if (!GuildSettings.DonationLocked(MyLevel) && !GuildCardDonationUnlocked.IsStored)
                return 1;
            if (CardRequests?.FindLast(request => request.userId == MyId) is not { } mine)
                return 0;
            var lastRead = GuildCardDonationsLastReadTime.GetLong();
            var unseen = mine.donations.Count(donation => donation.timestamp > lastRead);
            return mine.IsFilled() && GetRemainingTimeForCardRequest(mine) > TimeSpan.Zero ? Math.Min(unseen, 1) : unseen;
        }
    }

    public int NumberOfUnseenCardRequests
    {
        get
        {
            if (CardRequests == null || GuildSettings.DonationLocked(MyLevel))
                return 0;
            var lastRead = GuildCardRequestsLastReadTime.GetLong();
            return CardRequests.Count(request => request.timestamp > lastRead && IsOpen(request));
        }
    }

    public TimeSpan GetRemainingTimeForCardRequest(CardRequestInfo cardRequest) =>
        TimeUntil(cardRequest.timestamp + GuildSettings.CardRequestDuration);

    /// <summary>Neither filled nor expired.</summary>
    public bool IsOpen(CardRequestInfo request) => !request.IsFilled() && GetRemainingTimeForCardRequest(request) > TimeSpan.Zero;

    public void MarkDonationUnlockedNotificationSeen() => MarkUnlockSeen(GuildCardDonationUnlocked, CardDonationsUnlocked);

    public void RequestCardDonation(SpellType type) =>
        Handlers.RequestCardRequest.Ask(new RequestCardRequest { spellType = (int)type }, answer =>
        {
            if (!Succeeded(answer.status, "guild_request_card_donation_error"))
                return;
            MyGuild?.Additional?.LastCardRequestTimestamp = Now;
            Dispatch(CardDonationRequestSent);
        });

    public void DonateCard(CardRequestInfo requestToDonateTo, int cardsToDonate, Action<bool>? onDone)
    {
        if (!GuildValidation.CanDonate(requestToDonateTo))
            throw new InvalidOperationException("Cannot donate cards to this request");
        DonateCard(requestToDonateTo.id, (SpellType)requestToDonateTo.spellType, cardsToDonate, onDone);
    }

    /// <summary>
    /// The card leaves the collection at once and comes back with a refusal. The donor's experience is the caller's to add.
    /// </summary>
    /// <param name="cardsToDonate">The server moves one card a request, whatever this says.</param>
    public void DonateCard(int requestId, SpellType type, int cardsToDonate, Action<bool>? onDone)
    {
        CardModel.Instance.RemoveCardOnClient(type, cardsToDonate);
        Handlers.DonateCardRequest.Ask(new DonateCardRequest { requestId = requestId, spellType = (int)type }, answer =>
        {
            if (answer.IsSuccess())
            {
                UserModel.Instance.OnCardDonated(cardsToDonate);
                MyMemberInfo?.dailyDonations += GuildSettings.GetDonatioPointsPerRarity(Battle.GuildSettings.RarityOf(type));
            }
            else
            {
                CardModel.Instance.AddCardOnClient(type, cardsToDonate, false);
            }
            onDone?.Invoke(answer.IsSuccess());
            Succeeded(answer.status, "guild_donate_card_error");
        });
    }

    public void UpdateCardRequestOnClient(CardRequestInfo cardRequest)
    {
        // The guild was fetched while this was on its way. Going back would have the same cards received twice.
        if (cardRequest.NumOfDonatedCard() < DonatedSoFar(cardRequest))
            return;
        MyGuild!.CardsDonated += cardRequest.NumOfDonatedCard() - Math.Max(0, DonatedSoFar(cardRequest));
        Store(cardRequest);
        if (cardRequest.donations is [.., var newest])
            MyGuild.GetClanMemberInfo(newest.donorUserId)?.cardsDonated += 1;
        Dispatch(CardDonationRequestUpdated, new CardRequestEventArgs(cardRequest));
    }

    /// <summary>As far as the model knows; -1 for a request that is new to it.</summary>
    private int DonatedSoFar(CardRequestInfo request) =>
        CardRequests?.Find(held => held.id == request.id)?.NumOfDonatedCard() ?? -1;

    private void Store(CardRequestInfo request)
    {
        ReceiveDonatedCards(request);
        AddOrReplace(CardRequests!, request, (one, other) => one.id == other.id);
        var donations = request.donations.OrderBy(donation => donation.timestamp).ToList();
        request.donations.Clear();
        request.donations.AddRange(donations);
    }

    /// <summary>A request always lists all its donations; the player gets those that the model has not seen.</summary>
    private void ReceiveDonatedCards(CardRequestInfo request)
    {
        var arrived = request.NumOfDonatedCard() - Math.Max(0, DonatedSoFar(request));
        if (request.userId == MyId && arrived > 0)
            CardModel.Instance.AddCardOnClient((SpellType)request.spellType, arrived, true);
    }
}
