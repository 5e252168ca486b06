namespace Gloamcraft.Battle;

/// <summary>The price of gold in gems, and the shop's gold packs.</summary>
public partial class EconomySettings : SerializableSettings
{
    public float GoldToGemsBase = 5;

    /// <summary>The factor on the gold inside the logarithm of the price formula.</summary>
    public float GoldToGemsMultiplier = 0.1f;

    public bool VipEnabled;
    public bool StarterPackEnabled;
    [NotStreamed] public List<GoldPackage> GoldPackageses = new();

    /// <summary>The gems that a player finds hidden in the credits.</summary>
    public int CreditsGemReward = 20;

    /// <summary>The price is at least 1 gem.</summary>
    public int GoldToGems(int gold) =>
        Math.Max(1, (int)MathF.Ceiling(MathF.Pow(GoldToGemsBase, MathF.Log10(gold * GoldToGemsMultiplier))));

    public Price GoldToGems(Price price) => new(CurrencyType.Hard, GoldToGems(price.Amount));
}
