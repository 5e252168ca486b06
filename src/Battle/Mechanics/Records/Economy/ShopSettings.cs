using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>What the server puts up for sale. Clients never read it: they get offers.</summary>
public class ShopSettings : BaseMechanicsSettings
{
    /// <summary>Each gets another card every day.</summary>
    public List<CardSlot> Cards = [];
    public List<ChestOnSale> Chests = [];
    public List<VipPack> VipPacks = [];
    public List<DealPlan> Deals = [];

    public class CardSlot
    {
        public CardRarity Rarity;
        public int Copies;

        /// <summary>The price; without any gold it is the gems.</summary>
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

        /// <summary>From the moment in which a player gets it. Weekly ones end with their week.</summary>
        public int Days;

        /// <summary>How often it can be bought.</summary>
        public int Pieces = 1;
        public ChestType Chest;
        public int Gold;
        public int Gems;
        public CurrencyItemInfo Price = new();

        /// <summary>The store's product, for a price in real money.</summary>
        public string? Product;

        /// <summary>The product whose price is shown struck through.</summary>
        public string? OldPriceProduct;

        /// <summary>Below the address of the content.</summary>
        public string? Picture;
        public LocalizationInfo Texts = new();
    }
}
