namespace Gloamcraft.Battle;

/// <summary>What gold costs in gems, and what the shop sells.</summary>
public partial class EconomySettings : SerializableSettings
{
    public float GoldToGemsBase = 5;

    /// <summary>Scales the gold inside the logarithm.</summary>
    public float GoldToGemsMultiplier = 0.1f;

    public bool VipEnabled;
    public bool StarterPackEnabled;
    [NotStreamed] public List<GoldPackage> GoldPackageses = new();

    /// <summary>Hidden in the credits.</summary>
    public int CreditsGemReward = 20;

    /// <summary>At least 1.</summary>
    public int GoldToGems(int gold) =>
        Math.Max(1, (int)MathF.Ceiling(MathF.Pow(GoldToGemsBase, MathF.Log10(gold * GoldToGemsMultiplier))));

    public Price GoldToGems(Price price) => new(CurrencyType.Hard, GoldToGems(price.Amount));
}
