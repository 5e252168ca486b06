using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Protocol;
using static Gloamcraft.Battle.ShopSettings;

namespace Gloamcraft.Server;

/// <summary>Special offers. Each player gets an offer on its occasion. It does not change until it ends.</summary>
[StoredAs("Deals")]
internal sealed class Deals : Feature, IListener<LanguageChosen>
{
    private const int AllBattlesDone = -1;

    public static List<SpecialOffer> Running(Player player) =>
        player.Record<OfferHistory>().Running.FindAll(deal => deal.EndTime > player.Now);

    public static SpecialOffer? Find(Player player, long dealId) => Running(player).Find(deal => deal.DealId == dealId);

    /// <summary>Grants an offer that was paid for. The client itself shows the chain's next offer.</summary>
    public static void Deliver(Player player, SpecialOffer deal)
    {
        var chest = deal.ClientConfig!.ChestItemInfo!;
        var delivery = new PaymentRewards
        {
            dealId = deal.DealId,
            chestRewards = new() { chestType = chest.ChestType, chestLevel = chest.Level },
        };
        delivery.rewards.AddRange(player.Grant(Rewards.Gold(deal.GoldReward), Rewards.Gems(deal.GemReward)));
        delivery.chestRewards.contents.AddRange(
            player.OpenChest(Chests.Describe(player.Transaction.Mechanics, chest.ChestType, chest.Level)));
        player.Push(Handlers.PaymenOfferBoughtBroadcast, delivery);
        deal.StepOn();
        player.Record<OfferHistory>().Running.RemoveAll(running => running.IsBought);
    }

    public override void Login(Player player, WizardLoginResponse answer) => Push(player);

    public override long CatchUp(Player player)
    {
        if (player.State.tutorialsProgress?.numCompletedBattles != AllBattlesDone)
            return Never;
        var history = player.Record<OfferHistory>();
        history.Running.RemoveAll(deal => deal.EndTime <= player.Now);
        var due = Shop.SettingsOf(player).Deals.FindAll(plan => TurnOf(plan, player) > history.Turns.GetValueOrDefault(plan.Id));
        foreach (var plan in due)
        {
            history.Turns[plan.Id] = TurnOf(plan, player);
            history.Running.Add(Make(plan, player, history));
        }
        if (due.Count > 0 && player.CanReceivePushes)
            Push(player);
        return history.Running.Select(deal => deal.EndTime).Append(UnixTime.StartOfWeek(player.Now) + UnixTime.Week).Min();
    }

    public void Handle(LanguageChosen chosen) => Push(chosen.Player);

    private static void Push(Player player)
    {
        var deals = JsonText.Copy(player.Record<OfferHistory>().Running);
        foreach (var look in deals.Select(deal => deal.ClientConfig!))
            look.BackgroundImage = player.Transaction.Feature<ContentFiles>().AddressOf(look.BackgroundImage);
        foreach (var texts in deals.Select(deal => deal.Localizations).OfType<LocalizationInfo>())
            new ServerTexts(player).Translate(texts);
        player.Push(Handlers.PaymentOfferBroadcast,
            new PaymentOffer { offer = JsonText.Write(new SpecialOffersList<SpecialOffer> { Offers = deals }) });
    }

    /// <summary>A number that increases each time the plan's occasion occurs.</summary>
    private static long TurnOf(DealPlan plan, Player player) => plan.When switch
    {
        Occasion.NewArena => player.Info.arenaLevel - 1,
        Occasion.EveryWeek => UnixTime.StartOfWeek(player.Now),
        _ => 1,
    };

    private static SpecialOffer Make(DealPlan plan, Player player, OfferHistory history)
    {
        var first = history.LastDealId + 1;
        history.LastDealId += plan.Pieces;
        var chest = Chests.Describe(player.Transaction.Mechanics, plan.Chest, player.Info.arenaLevel);
        CurrencyItemInfo[] currencies =
        [
            new() { CurrencyItemType = CurrencyType.Soft, Amount = plan.Gold },
            new() { CurrencyItemType = CurrencyType.Hard, Amount = plan.Gems },
        ];
        return new SpecialOffer
        {
            DealId = first,
            NextDealIds = [.. Enumerable.Range(1, plan.Pieces - 1).Select(piece => first + piece)],
            TotalPieces = plan.Pieces,
            OfferId = plan.Id,
            Reason = plan.When.ToString(),
            EndTime = plan.When == Occasion.EveryWeek
                ? UnixTime.StartOfWeek(player.Now) + UnixTime.Week
                : player.Now + plan.Days * UnixTime.Day,
            Localizations = plan.Texts,
            ClientConfig = new ClientConfig
            {
                OfferType = plan.Type,
                ChestItemInfo = new ChestItemInfo { ChestType = chest.type, Level = chest.level, CardsCount = chest.cardCount },
                Currencies = [.. currencies.Where(currency => currency.Amount > 0)],
                Price = plan.Price,
                ProductId = plan.Product,
                OldPriceProductId = plan.OldPriceProduct,
                BackgroundImage = plan.Picture,
            },
        };
    }

    [StoredAs("Deals.Book")]
    private sealed class OfferHistory
    {
        [JsonPropertyName("Running")] public List<SpecialOffer> Running = [];
        [JsonPropertyName("LastDealId")] public long LastDealId;

        /// <summary>The last occasion for which the player got the offer. The key is the plan's id.</summary>
        [JsonPropertyName("Turns")] public Dictionary<int, long> Turns = [];
    }
}
