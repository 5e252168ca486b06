using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>
/// The offers that the server puts on sale. Clients do not read this record; they receive offers from the server.
/// </summary>
public class ShopSettings : BaseMechanicsSettings
{
    /// <summary>Each slot offers a different card every day.</summary>
    public List<CardSlot> Cards = [];
    public List<ChestOnSale> Chests = [];
    public List<VipPack> VipPacks = [];
    public List<DealPlan> Deals = [];

    public class CardSlot
    {
        public CardRarity Rarity;
        public int Copies;

        /// <summary>The price in gold. If it is 0, the price is in gems.</summary>
        public int Gold;
        public int Gems;
    }

    public class ChestOnSale
    {
        public ChestType Type;
        public int Gems;
    }

    public class VipPack
    {
        public int Days;
        public int Gems;
    }

    public enum Occasion
    {
        AfterTutorial,
        NewArena,
        EveryWeek,
    }

    public class DealPlan
    {
        public int Id;
        public Occasion When;
        public OfferType Type;

        /// <summary>The number of days after the player has received the offer. Weekly offers end with their week.</summary>
        public int Days;

        /// <summary>How many times a player can buy it.</summary>
        public int Pieces = 1;
        public ChestType Chest;
        public int Gold;
        public int Gems;
        public CurrencyItemInfo Price = new();

        /// <summary>The product id in the store, for a price in real money.</summary>
        public string? Product;

        /// <summary>The product whose price is shown crossed out.</summary>
        public string? OldPriceProduct;

        /// <summary>The path of the picture relative to the content address.</summary>
        public string? Picture;
        public LocalizationInfo Texts = new();
    }
}
