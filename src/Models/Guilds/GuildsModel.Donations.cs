using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Models.UserPlayerPrefs;

namespace Gloamcraft.Models;

/// <summary>Requests for cards to the guild, and donations.</summary>
public sealed partial class GuildsModel
{
    /// <summary>Raised when a request has been added, changed or removed, with <see cref="CardRequestEventArgs"/>.</summary>
    public static readonly EventType CardDonationRequestUpdated = EventManager.CreateEventType();

    /// <summary>
    /// Raised when the server has accepted the player's own request. The request itself arrives through the chat.
    /// </summary>
    public static readonly EventType CardDonationRequestSent = EventManager.CreateEventType();
    public static readonly EventType CardDonationsUnlocked = EventManager.CreateEventType();

    public List<CardRequestInfo>? CardRequests => MyGuild?.Additional?.CardRequests;

    /// <summary>The time until the player may request cards again. Negative once that is possible.</summary>
    public TimeSpan MyCardRequestRemainingTime => MyGuild?.Additional is { } held
        ? TimeUntil(held.LastCardRequestTimestamp + GuildSettings.CardRequestDuration)
        : TimeSpan.Zero;

    /// <summary>Whether the server has not answered the player's own request yet. It allows only one.</summary>
    public bool IsRequestingCard => awaited.Contains(nameof(RequestCardDonation));

    public bool CanRequestCard =>
        IsInGuild && MyCardRequestRemainingTime <= TimeSpan.Zero && !GuildSettings.DonationLocked(MyLevel);

    /// <summary>
    /// Counts the donations to the player's last request. Once they have filled it, they count as one notification.
    /// </summary>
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

    /// <summary>True if the request is neither filled nor expired.</summary>
    public bool IsOpen(CardRequestInfo request) => !request.IsFilled() && GetRemainingTimeForCardRequest(request) > TimeSpan.Zero;

    public void MarkDonationUnlockedNotificationSeen() => MarkUnlockSeen(GuildCardDonationUnlocked, CardDonationsUnlocked);

    public void RequestCardDonation(SpellType type)
    {
        awaited.Add(nameof(RequestCardDonation));
        Handlers.RequestCardRequest.Ask(new RequestCardRequest { spellType = (int)type }, answer =>
        {
            awaited.Remove(nameof(RequestCardDonation));
            if (!Succeeded(answer.status, "guild_request_card_donation_error"))
                return;
            MyGuild?.Additional?.LastCardRequestTimestamp = Now;
            Dispatch(CardDonationRequestSent);
        });
    }

    public void DonateCard(CardRequestInfo requestToDonateTo, int cardsToDonate, Action<bool>? onDone)
    {
        if (!GuildValidation.CanDonate(requestToDonateTo))
            throw new InvalidOperationException("Cannot donate cards to this request");
        DonateCard(requestToDonateTo.id, (SpellType)requestToDonateTo.spellType, cardsToDonate, onDone);
    }

    /// <summary>
    /// The card is removed from the collection immediately and returned if the server refuses. The caller must add the donor's
    /// experience. Players give several cards by fast clicks, so the button must not wait for the answer.
    /// </summary>
    /// <param name="cardsToDonate">The server transfers only one card per request, whatever this value is.</param>
    public void DonateCard(int requestId, SpellType type, int cardsToDonate, Action<bool>? onDone)
    {
        CardModel.Instance.RemoveCardOnClient(type, cardsToDonate);
        var request = new DonateCardRequest { requestId = requestId, spellType = (int)type };
        CameraEventManager.SendInBackground(() => Handlers.DonateCardRequest.Ask(request, answer =>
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
        }));
    }

    public void UpdateCardRequestOnClient(CardRequestInfo cardRequest)
    {
        // The guild was fetched while this message was on its way. Applying the message would count the same donations twice.
        if (cardRequest.NumOfDonatedCard() <= DonatedSoFar(cardRequest))
            return;
        MyGuild!.CardsDonated += cardRequest.NumOfDonatedCard() - Math.Max(0, DonatedSoFar(cardRequest));
        Store(cardRequest);
        if (cardRequest.donations is [.., var newest])
            MyGuild.GetClanMemberInfo(newest.donorUserId)?.cardsDonated += 1;
        Dispatch(CardDonationRequestUpdated, new CardRequestEventArgs(cardRequest));
    }

    /// <summary>The number of donations that the model knows, or -1 if the request is new.</summary>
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

    /// <summary>
    /// A request always lists all its donations. The player receives only those that the model does not know yet.
    /// </summary>
    private void ReceiveDonatedCards(CardRequestInfo request)
    {
        var arrived = request.NumOfDonatedCard() - Math.Max(0, DonatedSoFar(request));
        if (request.userId == MyId && arrived > 0)
            CardModel.Instance.AddCardOnClient((SpellType)request.spellType, arrived, true);
    }
}
